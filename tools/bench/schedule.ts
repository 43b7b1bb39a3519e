import { median, print } from "./figures"
import { click, withApplication } from "./measured-page"

const STEPS = 6

/** Measures the time from a click until the calendar shows another month. */
const WATCH = `(() => {
    const getMonth = () => document.querySelector("[data-schedule-calendar-desktop-grid]").textContent
    addEventListener("click", () => {
        const clicked = performance.now()
        const before = getMonth()
        bench.month = undefined
        const look = () => {
            if (getMonth() === before) requestAnimationFrame(look)
            else requestAnimationFrame(() => (bench.month = performance.now() - clicked))
        }
        requestAnimationFrame(look)
    }, { capture: true })
})()`

/** Measures switching between two months in the calendar of the large library. */
export async function measureSchedule() {
    await withApplication({ STAND_IN_LIBRARY: "large" }, async (page) => {
        await page.load("/schedule", "airing")
        await page.run(WATCH)
        const times: number[] = []
        while (times.length < STEPS) {
            for (const month of ["next", "previous"]) {
                await click(page, `[data-schedule-calendar-header-button-${month}]`)
                times.push(await page.time("month"))
            }
        }
        print("calendar-month", median(times), "ms")
    })
}
