import { renderHook } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { useVolumeBoost } from "./use-volume-boost"

const changes: string[] = []

class FakeAudioContext {
    state = "running"
    suspend = async () => this.change("suspended")
    resume = async () => this.change("running")
    createMediaElementSource = () => new FakeNode(this)
    createGain = () => new FakeNode(this)

    private change(state: string) {
        this.state = state
        changes.push(state)
    }
}

class FakeNode {
    gain = { setTargetAtTime: () => {} }
    constructor(readonly context: FakeAudioContext) {}
    connect = (next: unknown) => next
    disconnect = () => {}
}

test("suspends the audio context only when no boosted video is left", async () => {
    vi.stubGlobal("AudioContext", FakeAudioContext)
    vi.stubGlobal("DynamicsCompressorNode", FakeNode)
    const show = (video: HTMLVideoElement, factor: number) =>
        renderHook((boost: number) => useVolumeBoost(video, boost), { initialProps: factor })
    const video = document.createElement("video")

    const boosted = show(video, 2)
    boosted.rerender(3)
    await Promise.resolve()
    expect(changes).toEqual([])
    boosted.unmount()
    await Promise.resolve()
    expect(changes).toEqual(["suspended"])

    show(document.createElement("video"), 1)
    window.dispatchEvent(new Event("pointerdown"))
    expect(changes).toEqual(["suspended"])

    // A video that was boosted before still needs its audio graph, even without a boost.
    show(video, 1)
    expect(changes).toEqual(["suspended", "running"])
})
