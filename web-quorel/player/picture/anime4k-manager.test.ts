import { expect, test, vi } from "vitest"
import { Anime4KManager } from "./anime4k-manager"
import { Anime4KRenderer } from "./anime4k-renderer"

test("restarts upscaling when the stream changes its quality, and keeps the user's option", async () => {
    const renderer = { end: new Promise(() => {}), draw: () => {}, stop: vi.fn() }
    const start = vi.spyOn(Anime4KRenderer, "start").mockResolvedValue(renderer as unknown as Anime4KRenderer)
    const videoElement = document.createElement("video")
    const onOptionChanged = vi.fn()
    const manager = new Anime4KManager({ videoElement, onOptionChanged })
    manager.resize(1280, 720)
    await manager.setOption("mode-a")

    videoElement.dispatchEvent(new Event("resize"))
    expect(renderer.stop).toHaveBeenCalledOnce()
    await vi.waitFor(() => expect(onOptionChanged.mock.calls).toEqual([["mode-a"], ["mode-a"]]))
    expect(start).toHaveBeenCalledTimes(2)

    await manager.setOption("off")
    videoElement.dispatchEvent(new Event("resize"))
    expect(start).toHaveBeenCalledTimes(2)
})
