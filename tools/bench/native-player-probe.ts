/** Runs after `PLAYER_PROBE` and records when the engine's frames are shown. */
export const NATIVE_PLAYER_PROBE = `
    bench.shown = 0
    const times = new Map()
    addEventListener("message", ({ data }) => {
        if (data?.type === "video-frame") times.set(data.frameId, data.timePos)
        if (data?.type !== "presentation-ack") return
        const now = performance.now()
        const time = times.get(data.frameId)
        times.delete(data.frameId)
        bench.shown++
        // Ignore frames of the previous video, whose positions are higher.
        if (bench.watch && time < 0.8) bench.firstFrame ??= now
        if (bench.jumpFrom !== undefined && Math.abs(time - bench.jumpFrom) > 10) bench.jumpFrame ??= now
        bench.position = time
    })
    bench.awaitJump = () => {
        delete bench.jumpFrame
        delete bench.release
        bench.jumpFrom = bench.position
        addEventListener("pointerup", () => (bench.release = performance.now()), { capture: true, once: true })
    }
`
