import { renderHook } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { useVolumeBoost } from "./use-volume-boost"

const changes: string[] = []
let source: FakeNode

class FakeAudioContext {
    state = "running"
    suspend = async () => this.change("suspended")
    resume = async () => this.change("running")
    destination = new FakeNode(this)
    createMediaElementSource = () => {
        source = new FakeNode(this)
        return source
    }
    createGain = () => new FakeNode(this)

    private change(state: string) {
        this.state = state
        changes.push(state)
    }
}

class FakeNode {
    volume = 1
    next: FakeNode | undefined
    gain = {
        setTargetAtTime: (volume: number) => {
            this.volume = volume
        },
    }
    constructor(readonly context: FakeAudioContext) {}
    connect = (next: FakeNode) => {
        this.next = next
        return next
    }
    disconnect = () => {
        this.next = undefined
    }
}

/** Returns the factor by which the video is amplified, or 0 if it can't be heard. */
function getLoudness() {
    let loudness = 1
    for (let node: FakeNode | undefined = source; node; node = node.next) {
        loudness *= node.volume
        if (node === node.context.destination) return loudness
    }
    return 0
}

test("amplifies a video, and suspends the audio context only when no boosted video is left", async () => {
    vi.stubGlobal("AudioContext", FakeAudioContext)
    vi.stubGlobal("DynamicsCompressorNode", FakeNode)
    const show = (video: HTMLVideoElement | null, factor: number) =>
        renderHook((props) => useVolumeBoost(props.video, props.factor), { initialProps: { video, factor } })
    const video = document.createElement("video")

    const boosted = show(null, 2)
    boosted.rerender({ video, factor: 2 })
    expect(getLoudness()).toBe(2)
    boosted.rerender({ video, factor: 3 })
    expect(getLoudness()).toBe(3)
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
    expect(getLoudness()).toBe(1)
})
