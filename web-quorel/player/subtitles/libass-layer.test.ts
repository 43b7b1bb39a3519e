import { waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { LibassLayer } from "./libass-layer"
import type { LibassEvent, LibassStyle } from "./libass-records"

type Frame = Pick<VideoFrameCallbackMetadata, "width" | "height">

const library = vi.hoisted(() => ({
    ready: Promise.resolve(),
    worker: new EventTarget(),
    calls: [] as string[],
    present: (_frame: Frame) => {},
}))

vi.mock("jassub", () => ({
    default: class {
        constructor(private readonly options: { canvas: HTMLCanvasElement }) {
            library.present = (frame) => void this.manualRender(frame)
        }
        ready = library.ready
        _worker = Object.assign(library.worker, { terminate: () => library.calls.push("terminate") })
        renderer = {
            setTrack: async () => library.calls.push("setTrack"),
            createEvent: async () => library.calls.push("createEvent"),
            addFonts: async (fonts: (string | Uint8Array)[]) =>
                library.calls.push(typeof fonts[0] === "string" ? `addFonts ${fonts}` : "addFonts"),
            styleOverride: async ({ Name }: LibassStyle) => library.calls.push(`styleOverride ${Name}`),
            disableStyleOverride: async () => library.calls.push("disableStyleOverride"),
        }
        set timeOffset(seconds: number) {
            library.calls.push(`timeOffset ${seconds}`)
        }
        async resize(_: boolean, width: number, height: number) {
            setTimeout(() => Object.assign(this.options.canvas, { width, height }))
        }
        async manualRender({ width, height }: Frame) {
            library.calls.push(`draw ${width}x${height}`)
        }
        async destroy() {
            this.options.canvas.remove()
            await this.ready
        }
    },
}))

vi.mock("./set-font-family", () => ({ setFontFamily: () => new Uint8Array() }))

const video = Object.defineProperties(document.createElement("video"), {
    videoWidth: { value: 853 },
    videoHeight: { value: 480 },
})
document.body.append(video)

beforeEach(() => {
    library.ready = Promise.resolve()
    library.calls = []
})
afterEach(() => vi.unstubAllGlobals())

const line = (Text: string) => ({ Text }) as LibassEvent

test("redraws only once for several changes, without waiting for a new video frame", async () => {
    const life = new AbortController()
    const layer = await LibassLayer.start(video, life.signal)
    layer.setScript("a script")
    layer.addEvents([line("one"), line("two")])
    await Promise.resolve()
    expect(library.calls).toEqual(["setTrack", "createEvent", "createEvent", "draw 853x480"])
    life.abort()
})

test.each([
    [
        "the user's style",
        (layer: LibassLayer) => layer.setStyleOverride({ Name: "Mine" } as LibassStyle),
        "styleOverride Mine",
    ],
    ["the script's own styles", (layer: LibassLayer) => layer.setStyleOverride(null), "disableStyleOverride"],
    ["a new line", (layer: LibassLayer) => layer.addEvents([line("one")]), "createEvent"],
    ["a font of the video", (layer: LibassLayer) => layer.addFont("/a.ttf"), "addFonts /a.ttf"],
    ["a delay", (layer: LibassLayer) => layer.setTimeOffset(-2), "timeOffset -2"],
])("passes %s to libass and redraws", async (_, change, call) => {
    const life = new AbortController()
    const layer = await LibassLayer.start(video, life.signal)
    change(layer)
    await waitFor(() => expect(library.calls).toEqual([call, "draw 853x480"]))
    life.abort()
})

test("only marks plain-text subtitles as ones that can move up when the controls appear", async () => {
    const life = new AbortController()
    const layer = await LibassLayer.start(video, life.signal)
    const isMarked = [true, false].map((isPlainText) => {
        layer.setScript("a script", { isPlainText })
        return layer.canvas.classList.contains("vc-plain-subtitles")
    })
    expect(isMarked).toEqual([true, false])
    life.abort()
})

test("waits until the worker has resized the canvas", async () => {
    const life = new AbortController()
    const layer = await LibassLayer.start(video, life.signal)
    await layer.resize(1920, 1080)
    expect([layer.canvas.width, layer.canvas.height]).toEqual([1920, 1080])
    life.abort()
})

test("draws at the video's display size, even if a frame reports another size", async () => {
    const life = new AbortController()
    await LibassLayer.start(video, life.signal)
    library.present({ width: 720, height: 480 })
    expect(library.calls).toEqual(["draw 853x480"])
    life.abort()
})

test("loads a fallback font with the first line that needs it, and only once", async () => {
    const fetch = vi.fn(async (_url: string) => new Response())
    vi.stubGlobal("fetch", fetch)
    const life = new AbortController()
    const layer = await LibassLayer.start(video, life.signal)
    layer.setScript("Title: 星の村\n[Events]\nDialogue: … “Ça va?” – Привет")
    expect(fetch).not.toHaveBeenCalled()
    layer.addEvents([line("♪ La la ♪"), line("♪")])
    expect(fetch.mock.calls).toEqual([[expect.stringContaining("DejaVuSans"), expect.anything()]])
    await waitFor(() => expect(library.calls.slice(-2)).toEqual(["addFonts", "draw 853x480"]))
    life.abort()
})

test.each([
    ["is aborted", (life: AbortController) => life.abort()],
    ["fails to load the worker", () => library.worker.dispatchEvent(new Event("error"))],
])("terminates the worker and removes the canvas if the start %s", async (_, end) => {
    library.ready = new Promise(() => {})
    const life = new AbortController()
    const start = LibassLayer.start(video, life.signal)
    await waitFor(() => expect(document.querySelectorAll("canvas")).toHaveLength(1))
    end(life)
    await expect(start).rejects.toThrow()
    expect(library.calls).toContain("terminate")
    expect(document.querySelector("canvas")).toBeNull()
})
