import type { MeasuredPage } from "./measured-page"

/** Returns code that measures the time from a key press until `readText` evaluates to another text. */
export const watchKeys = (readText: string) => `(() => {
    const getText = () => ${readText}
    addEventListener("keydown", () => {
        const pressed = performance.now()
        const before = getText()
        bench.text = undefined
        const look = () => {
            if (getText() === before) requestAnimationFrame(look)
            else requestAnimationFrame(() => (bench.text = performance.now() - pressed))
        }
        requestAnimationFrame(look)
    }, { capture: true })
})()`

export async function timeKey(page: MeasuredPage, key: string) {
    await page.press(key)
    return page.time("text")
}
