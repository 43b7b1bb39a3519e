import { waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { LibassLayer } from "./libass-layer"

const library = vi.hoisted(() => ({ ready: Promise.resolve(), worker: new EventTarget(), calls: [] as string[] }))

vi.mock("jassub", () => ({
    default: class {
        constructor(private readonly options: { canvas: HTMLCanvasElement }) {}
        ready = library.ready
        _worker = Object.assign(library.worker, { terminate: () => library.calls.push("terminate") })
        renderer = {
            setTrack: async () => library.calls.push("setTrack"),
            createEvent: async () => library.calls.push("createEvent"),
        }
        async manualRender() {
            library.calls.push("draw")
        }
        async destroy() {
            this.options.canvas.remove()
            await this.ready
        }
    },
}))

const video = document.createElement("video")
document.body.append(video)

beforeEach(() => {
    library.ready = Promise.resolve()
    library.calls = []
})

test("what changes in one go is drawn once, without a new frame of the film", async () => {
    const life = new AbortController()
    const layer = await LibassLayer.start(video, life.signal)
    layer.setScript("a script")
    layer.addEvents([{} as never, {} as never])
    await Promise.resolve()
    expect(library.calls).toEqual(["setTrack", "createEvent", "createEvent", "draw"])
    life.abort()
})

test.each([
    ["is given up", (life: AbortController) => life.abort()],
    ["can't load its worker", () => library.worker.dispatchEvent(new Event("error"))],
])("a start that %s leaves nothing behind", async (_, end) => {
    library.ready = new Promise(() => {})
    const life = new AbortController()
    const start = LibassLayer.start(video, life.signal)
    await waitFor(() => expect(document.querySelectorAll("canvas")).toHaveLength(1))
    end(life)
    await expect(start).rejects.toThrow()
    expect(library.calls).toContain("terminate")
    expect(document.querySelector("canvas")).toBeNull()
})
