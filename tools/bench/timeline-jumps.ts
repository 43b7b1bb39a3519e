import { setTimeout as pause } from "node:timers/promises"
import { median } from "./figures"
import type { MeasuredPage } from "./measured-page"
import { VIEW } from "./probe"

const JUMPS = 9

/**
 * Measures the time from a click on the timeline to the first frame at the new position. Each click goes to a part of
 * the video that hasn't been played.
 */
export async function measureSeeking(page: MeasuredPage) {
    const times: number[] = []
    while (times.length < JUMPS) {
        await showControls(page)
        const place = ((times.length * 4) % JUMPS) / JUMPS + 0.05
        const { x, y } = await page.run<{ x: number; y: number }>(`(() => {
            const { x, y, width, height } = document.querySelector("[data-vc-element=time-range]").getBoundingClientRect()
            return { x: x + width * ${place}, y: y + height / 2 }
        })()`)
        await page.run("bench.awaitJump()")
        for (const type of ["mouseMoved", "mousePressed", "mouseReleased"]) {
            const button = type === "mouseMoved" ? "none" : "left"
            await page.command("Input.dispatchMouseEvent", { type, x, y, button, clickCount: 1 })
        }
        times.push((await page.time("jumpFrame")) - (await page.time("release")))
        await pause(1000)
    }
    return median(times)
}

/** Moves the pointer to the window's bottom edge, because the controls are hidden below the window until then. */
async function showControls(page: MeasuredPage) {
    for (const y of [VIEW.height / 2, VIEW.height - 20]) {
        await page.command("Input.dispatchMouseEvent", { type: "mouseMoved", x: VIEW.width / 2, y })
    }
    await pause(500)
}
