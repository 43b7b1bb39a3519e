import { waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { toast } from "@/core/browser/toast"
import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { VIDEO_CORE_SETTINGS_DEFAULTS } from "@/core/state/video-core-settings"
import { LibassLayer } from "./libass-layer"
import type { LibassEvent, LibassStyle } from "./libass-records"
import { SubtitleManager, type SubtitleManagerOptions } from "./subtitle-manager"

/** Records what libass would draw. */
class FakeLayer {
    script = ""
    lines: string[] = []
    style: LibassStyle | null = null
    fonts: string[] = []
    setScript(script: string) {
        this.script = script
        this.lines = []
    }
    addEvents(events: LibassEvent[]) {
        this.lines.push(...events.map(({ Text }) => Text))
    }
    setStyleOverride(style: LibassStyle | null) {
        this.style = style
    }
    addFont(url: string) {
        this.fonts.push(url)
    }
    setTimeOffset() {}
}

let layer: FakeLayer
const startLayer = vi.spyOn(LibassLayer, "start")
const showError = vi.spyOn(toast, "error")

beforeEach(() => {
    layer = new FakeLayer()
    startLayer.mockReset().mockResolvedValue(layer as unknown as LibassLayer)
    showError.mockReset()
})
afterEach(() => vi.unstubAllGlobals())

const styles = (...names: string[]) => `[V4+ Styles]\n${names.map((name) => `Style: ${name},Arial\n`).join("")}\0`
const english: MkvTrackInfo = { number: 3, language: "eng", codecPrivate: styles("Default") }
const spanish: MkvTrackInfo = { number: 4, language: "spa", codecPrivate: styles("Default", "Sign") }
const file: SubtitleFileTrack = { type: "ass", src: "/film.ass", label: "A file", useLibassRenderer: true }

const line = (trackNumber: number, text: string, startTime = 0): MkvSubtitleEvent => ({
    trackNumber,
    text,
    startTime,
    duration: 1000,
})

function play({
    tracks = [english, spanish],
    files = [],
    ...options
}: Partial<SubtitleManagerOptions> & { tracks?: MkvTrackInfo[]; files?: SubtitleFileTrack[] } = {}) {
    return new SubtitleManager({
        videoElement: {
            textTracks: Object.assign(new EventTarget(), { [Symbol.iterator]: [][Symbol.iterator] }),
        } as never,
        playbackInfo: { mkvMetadata: { subtitleTracks: tracks }, subtitleTracks: files },
        settings: VIDEO_CORE_SETTINGS_DEFAULTS,
        fetchAndConvertToASS: async () => undefined,
        sendTranslateRequest: () => {},
        translateTargetLang: null,
        getFontToken: async () => "",
        ...options,
    })
}

const whenSelected = (manager: SubtitleManager) =>
    new Promise<number>((resolve) => {
        manager.addEventListener("trackselected", ({ detail }) => resolve(detail.trackNumber), { once: true })
    })

test("shows the lines received before a track was selected, and then each new line only once", async () => {
    const manager = play()
    void manager.onSubtitleEvents([line(3, "one"), line(4, "uno")])
    expect(await whenSelected(manager)).toBe(3)
    expect(layer.lines).toEqual(["one"])

    // After a seek, the server sends earlier lines again.
    void manager.onSubtitleEvents([line(3, "one"), line(3, "two", 5), line(4, "dos", 5)])
    expect(layer.lines).toEqual(["one", "two"])

    await manager.selectTrack(4)
    expect(layer.lines).toEqual(["uno", "dos"])
    await manager.selectTrack(-1)
    expect(layer.lines).toEqual([])
    void manager.onSubtitleEvents([line(4, "tres", 9)])
    expect(layer.lines).toEqual([])
    expect(manager.getSelectedTrackNumberOrNull()).toBeNull()
})

test("ends libass together with the playback", async () => {
    const manager = play()
    void manager.onSubtitleEvents([line(3, "one")])
    await whenSelected(manager)
    const signal = startLayer.mock.calls[0]?.[1]
    expect(signal?.aborted).toBe(false)
    manager.destroy()
    expect(signal?.aborted).toBe(true)
})

test("applies only the last of several selections", async () => {
    const replies = new Map<string, (reply: Response) => void>()
    vi.stubGlobal("fetch", (src: string) => new Promise((resolve) => replies.set(src, resolve)))
    const manager = play({ files: [file] })
    void manager.onSubtitleEvents([line(3, "one"), line(4, "uno")])
    const changes: number[] = []
    manager.setTrackChangedEventListener((number) => changes.push(number))
    await Promise.all([manager.selectTrack(3), manager.selectTrack(1000)])
    expect(changes).toEqual([3, 1000])

    await manager.selectTrack(4)
    replies.get("/film.ass")?.(new Response("the file"))
    await waitFor(() => expect(manager.getTrackContent(1000)).toBe("the file"))
    expect(layer.lines).toEqual(["uno"])
    expect(startLayer).toHaveBeenCalledOnce()
})

test("reports a track as selected while libass is still starting", () => {
    startLayer.mockReturnValue(new Promise(() => {}))
    const manager = play()
    expect(manager.getSelectedTrackNumberOrNull()).toBe(3)
})

test("doesn't start libass before there is a subtitle track", async () => {
    const manager = play({ tracks: [] })
    expect(startLayer).not.toHaveBeenCalled()
    await manager.addEventTrack(english)
    expect(startLayer).toHaveBeenCalledOnce()
})

test("shows an error if a subtitle file can't be loaded, and requests the file again on the next selection", async () => {
    vi.stubGlobal("fetch", async () => new Response("Not found", { status: 404 }))
    const manager = play({ tracks: [], files: [file] })
    await waitFor(() => expect(showError).toHaveBeenCalledWith("Failed to load subtitle track"))
    expect(manager.getTrackContent(1000)).toBeUndefined()
    expect(layer.script).toBe("")

    vi.stubGlobal("fetch", async () => new Response("the file"))
    void manager.selectTrack(1000)
    expect(await whenSelected(manager)).toBe(1000)
    expect(layer.script).toBe("the file")
})

test("shows an error if libass can't start, and tries again on the next selection", async () => {
    startLayer.mockRejectedValueOnce(new Error("no worker"))
    const manager = play()
    void manager.onSubtitleEvents([line(3, "one")])
    await whenSelected(manager)
    expect(showError).toHaveBeenCalledWith("Error initializing libass renderer: Error: no worker")
    expect(manager.libassRenderer).toBeNull()

    await manager.selectTrack(3)
    expect(layer.lines).toEqual(["one"])
})

test("shows lines without waiting for the video's fonts", async () => {
    let giveToken = (_token: string) => {}
    const manager = play({
        playbackInfo: {
            mkvMetadata: { subtitleTracks: [english], attachments: [{ type: "font", filename: "A #1.ttf" }] },
            libassFonts: [{ src: "/more.ttf" }],
        },
        getFontToken: () =>
            new Promise((resolve) => {
                giveToken = resolve
            }),
    })
    await whenSelected(manager)
    expect(layer.fonts).toEqual([])
    giveToken("?token=1")
    await waitFor(() =>
        expect(layer.fonts).toEqual([expect.stringMatching("/att/A%20%231.ttf\\?token=1$"), "/more.ttf"]),
    )
})

test("doesn't apply the user's style to a track with several styles", async () => {
    const subtitleCustomization = { enabled: true, fontName: "Slow" }
    const manager = play({ settings: { ...VIDEO_CORE_SETTINGS_DEFAULTS, subtitleCustomization } })
    await manager.selectTrack(3)
    expect(layer.style).toMatchObject({ Name: "CustomDefault", FontName: "Slow" })
    await manager.selectTrack(4)
    expect(layer.style).toBeNull()
})

test("requests each translation only once, and keeps it while translation is off", async () => {
    const sendTranslateRequest = vi.fn()
    const manager = play({ translateTargetLang: "es", sendTranslateRequest })
    await manager.selectTrack(3)
    void manager.onSubtitleEvents([line(3, "Yes"), line(3, "Yes", 5), line(3, "No", 7)])
    expect(layer.lines).toEqual([])
    manager.processEventTranslationQueue("Yes", "Sí")
    void manager.onSubtitleEvents([line(3, "Yes", 9)])
    expect(layer.lines).toEqual(["Sí", "Sí", "Sí"])

    manager.updateShouldTranslate(null)
    expect(layer.lines).toEqual(["Yes", "Yes", "No", "Yes"])
    manager.processEventTranslationQueue("No", "Tampoco")
    manager.updateShouldTranslate("es")
    expect(layer.lines).toEqual(["Sí", "Sí", "Tampoco", "Sí"])
    expect(sendTranslateRequest.mock.calls).toEqual([["Yes"], ["No"]])

    manager.updateShouldTranslate("fr")
    expect(layer.lines).toEqual([])
    expect(sendTranslateRequest).toHaveBeenCalledTimes(4)
})
