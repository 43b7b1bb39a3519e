import type { MeasuredPage } from "./measured-page"

/** Has the page note how long it takes from a key until the code reads another text. */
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
