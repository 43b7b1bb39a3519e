import type { MeasuredPage } from "./measured-page"

const PIXELS_A_FRAME = 100
/** Longest time in ms between two frames that counts as smooth: 16.7 ms at 60 Hz, plus a tolerance for rounding. */
const LONGEST_FRAME = 17.5

/** Returns the percentage of frames that took too long during scrolling. */
export function measureScrolling(page: MeasuredPage, pixels: number): Promise<number> {
    return measureLateFrames(page, async () => {
        for (let scrolled = 0; scrolled < pixels; scrolled += PIXELS_A_FRAME) await turnWheel(page, PIXELS_A_FRAME)
    })
}

export async function measureLateFrames(page: MeasuredPage, work: () => Promise<void>): Promise<number> {
    await page.run("bench.recordFrames()")
    await work()
    const frames = await page.run<number[]>("bench.frames.splice(0)")
    const durations = frames.slice(1).map((time, index) => time - (frames[index] ?? time))
    return (100 * durations.filter((duration) => duration > LONGEST_FRAME).length) / durations.length
}

/** Turns the mouse wheel in the middle of the window. For Ctrl, `modifiers` is 2. */
export async function turnWheel(page: MeasuredPage, deltaY: number, modifiers = 0) {
    await page.command("Input.dispatchMouseEvent", { type: "mouseWheel", x: 720, y: 450, deltaX: 0, deltaY, modifiers })
}
