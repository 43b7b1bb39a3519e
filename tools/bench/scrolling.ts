import type { MeasuredPage } from "./measured-page"

const PIXELS_A_FRAME = 100
/** A frame's 16.7 ms, with some tolerance for the rounding of clocks. */
const LONGEST_FRAME = 17.5

/** The share of frames that took too long, in percent, while the wheel turned. */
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

/** Over the middle of the window. Ctrl is modifier 2. */
export async function turnWheel(page: MeasuredPage, deltaY: number, modifiers = 0) {
    await page.command("Input.dispatchMouseEvent", { type: "mouseWheel", x: 720, y: 450, deltaX: 0, deltaY, modifiers })
}
