/*
 * Runs SubtitleManager against a fake libass layer and checks which script, lines, style and fonts
 * the layer gets while tracks are selected, added, translated or fail to load. The manager's
 * constructor selects a track without waiting for it, so the tests await whenSelected, selectTrack
 * or waitFor before they look at the layer. The layer and the native text track are shared
 * variables that are replaced before each test. The PGS test runs the real worker module in the
 * page and replaces the browser's drawing functions.
 */
import { waitFor } from "@testing-library/react"
import { createStore } from "jotai"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { toast } from "@/core/browser/toast"
import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { VIDEO_CORE_SETTINGS_DEFAULTS } from "@/core/state/video-core-settings"
import "@/pgs-renderer.worker"
import { getTrackMemory } from "../state/track-memory"
import { BLANK_SCRIPT, LibassLayer } from "./libass-layer"
import type { LibassEvent, LibassStyle } from "./libass-records"
import { SubtitleManager, type SubtitleManagerOptions } from "./subtitle-manager"

/** Records what libass would draw. */
class FakeLayer {
    script = ""
    lines: string[] = []
    style: LibassStyle | null = null
    fonts: string[] = []
    timeOffset = 0
    isPlainText = false
    /**
     * Drops the recorded lines, so that after a selection the list holds just what was added for
     * the new script.
     */
    setScript(script: string, { isPlainText = false } = {}) {
        this.script = script
        this.isPlainText = isPlainText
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
    setTimeOffset(seconds: number) {
        this.timeOffset = seconds
    }
}

let layer: FakeLayer
/** Text track of the video element. Unless it is disabled, the browser shows it in addition to libass. */
let nativeTrack: { mode: TextTrackMode }
const startLayer = vi.spyOn(LibassLayer, "start")
const showError = vi.spyOn(toast, "error")

beforeEach(() => {
    layer = new FakeLayer()
    nativeTrack = { mode: "showing" }
    // The reset also forgets the calls of the previous test, so that toHaveBeenCalledOnce counts
    // the starts of a single manager.
    startLayer.mockReset().mockResolvedValue(layer as unknown as LibassLayer)
    showError.mockReset()
})
// Stubs of fetch, Worker and others would otherwise stay in place for the following tests.
afterEach(() => vi.unstubAllGlobals())

const styles = (...names: string[]) => `[V4+ Styles]\n${names.map((name) => `Style: ${name},Arial\n`).join("")}\0`
const english: MkvTrackInfo = {
    number: 3,
    language: "eng",
    codecID: "S_TEXT/UTF8",
    codecPrivate: styles("Default"),
}
/**
 * Has two styles, for which the manager keeps the track's own formatting. The English track has
 * one, so the user's style applies to it.
 */
const spanish: MkvTrackInfo = {
    number: 4,
    language: "spa",
    codecID: "S_TEXT/ASS",
    codecPrivate: styles("Default", "Sign"),
}
const file: SubtitleFileTrack = { type: "ass", src: "/film.ass", label: "A file", useLibassRenderer: true }

/**
 * The start time distinguishes lines with the same text: "Yes" at 0 and "Yes" at 5 are two lines,
 * but a second "one" at 0 is a repetition.
 */
const line = (trackNumber: number, text: string, startTime = 0): MkvSubtitleEvent => ({
    trackNumber,
    text,
    startTime,
    duration: 1000,
})

/**
 * The remaining options come last and replace the defaults as a whole. A test that passes its own
 * playbackInfo therefore can't use tracks or files as well.
 */
function play({
    tracks = [english, spanish],
    files = [],
    ...options
}: Partial<SubtitleManagerOptions> & { tracks?: MkvTrackInfo[]; files?: SubtitleFileTrack[] } = {}) {
    // The list of text tracks has to be iterable and an event target, because the manager sets the
    // mode of each track and then dispatches a change event on the list.
    return new SubtitleManager({
        videoElement: {
            textTracks: Object.assign(new EventTarget(), { [Symbol.iterator]: () => [nativeTrack].values() }),
        } as never,
        playbackInfo: { mkvMetadata: { subtitleTracks: tracks }, subtitleTracks: files },
        settings: VIDEO_CORE_SETTINGS_DEFAULTS,
        // Stands for a failed conversion. Tests that convert files pass their own function.
        fetchAndConvertToASS: async () => undefined,
        sendTranslateRequest: () => {},
        translateTargetLang: null,
        getFontToken: async () => "",
        ...options,
    })
}

/**
 * Hears only selections that finish after the call. This also works for the selection made in the
 * constructor, because it waits for the renderers before it announces anything. The event never
 * comes for a file that can't be loaded.
 */
const whenSelected = (manager: SubtitleManager) =>
    new Promise<number>((resolve) => {
        manager.addEventListener("trackselected", ({ detail }) => resolve(detail.trackNumber), { once: true })
    })

test("shows the lines received before a track was selected, and then each new line only once", async () => {
    const manager = play()
    // libass hasn't started yet, so both lines are only recorded. The selection then passes the
    // line of track 3 to the layer.
    void manager.onSubtitleEvents([line(3, "one"), line(4, "uno")])
    expect(await whenSelected(manager)).toBe(3)
    expect(layer.lines).toEqual(["one"])
    expect(nativeTrack.mode).toBe("disabled")

    // After a seek, the server sends earlier lines again.
    void manager.onSubtitleEvents([line(3, "one"), line(3, "two", 5), line(4, "dos", 5)])
    // The repeated "one" is left out, and "dos" belongs to a track that isn't selected, so it is
    // kept for later.
    expect(layer.lines).toEqual(["one", "two"])

    await manager.selectTrack(4)
    expect(layer.lines).toEqual(["uno", "dos"])
    // Turning subtitles off sets a blank script, which empties the layer. The line that arrives
    // afterwards must not appear.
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
    // The second argument of the start function is the abort signal through which the manager ends
    // libass.
    const signal = startLayer.mock.calls[0]?.[1]
    expect(signal?.aborted).toBe(false)
    manager.destroy()
    expect(signal?.aborted).toBe(true)
})

test("applies only the last of several selections", async () => {
    const replies = new Map<string, (reply: Response) => void>()
    // Keeps each request open until the test answers it, so that the file can arrive after another
    // track has been selected.
    vi.stubGlobal("fetch", (src: string) => new Promise((resolve) => replies.set(src, resolve)))
    const manager = play({ files: [file] })
    void manager.onSubtitleEvents([line(3, "one"), line(4, "uno")])
    const changes: number[] = []
    manager.setTrackChangedEventListener((number) => changes.push(number))
    // Both selections report their number at once, which is why the listener hears 3 and 1000.
    // After the wait for the renderers, the first one finds that a newer one exists and stops.
    await Promise.all([manager.selectTrack(3), manager.selectTrack(1000)])
    expect(changes).toEqual([3, 1000])

    await manager.selectTrack(4)
    replies.get("/film.ass")?.(new Response("the file"))
    // The late file is kept for its next selection, but it must not replace the lines of track 4.
    await waitFor(() => expect(manager.getTrackContent(1000)).toBe("the file"))
    expect(layer.lines).toEqual(["uno"])
    expect(startLayer).toHaveBeenCalledOnce()
    manager.setNoTrack()
    expect(changes).toEqual([3, 1000, 4, -1])
})

test("reports a track as selected while libass is still starting", () => {
    // This start never ends, so the selection stays at its wait for the renderers. The number has
    // to be set before that point.
    startLayer.mockReturnValue(new Promise(() => {}))
    const manager = play()
    expect(manager.getSelectedTrackNumberOrNull()).toBe(3)
})

test("doesn't start libass before there is a subtitle track", async () => {
    // Without tracks the constructor makes no selection, and it is a selection that starts libass.
    const manager = play({ tracks: [] })
    expect(startLayer).not.toHaveBeenCalled()
    await manager.addEventTrack(english)
    expect(startLayer).toHaveBeenCalledOnce()
})

test("shows an error if a subtitle file can't be loaded, and requests the file again on the next selection", async () => {
    vi.stubGlobal("fetch", async () => new Response("Not found", { status: 404 }))
    const manager = play({ tracks: [], files: [file] })
    await waitFor(() => expect(showError).toHaveBeenCalledWith("Failed to load subtitle track"))
    // The content stays undefined after a failure, and this is what makes the next selection load
    // the file again.
    expect(manager.getTrackContent(1000)).toBeUndefined()
    expect(layer.script).toBe("")

    vi.stubGlobal("fetch", async () => new Response("the file"))
    // Not awaited, because whenSelected has to listen before the file has loaded.
    void manager.selectTrack(1000)
    expect(await whenSelected(manager)).toBe(1000)
    expect(layer.script).toBe("the file")
})

test("shows an error if libass can't start, and tries again on the next selection", async () => {
    // Only the first start fails. The next one gets the layer from beforeEach.
    startLayer.mockRejectedValueOnce(new Error("no worker"))
    const manager = play()
    void manager.onSubtitleEvents([line(3, "one")])
    // The track is announced even though there is no layer to draw it.
    await whenSelected(manager)
    expect(showError).toHaveBeenCalledWith("Error initializing libass renderer: Error: no worker")
    expect(manager.libassRenderer).toBeNull()

    // The line was recorded while there was no layer, so the second attempt can still show it.
    await manager.selectTrack(3)
    expect(layer.lines).toEqual(["one"])
})

test("shows lines without waiting for the video's fonts", async () => {
    // Replaced by the promise's own resolve function once the manager asks for a token, so that
    // the test decides when the fonts can load.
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
    // The space and the "#" of the file name must be encoded as %20 and %23, because a plain "#"
    // would end the URL's path. Only the embedded font gets the token.
    await waitFor(() =>
        expect(layer.fonts).toEqual([expect.stringMatching("/att/A%20%231.ttf\\?token=1$"), "/more.ttf"]),
    )
})

test("applies the user's font, style and delay, and their changes, except to a track with several styles", async () => {
    const settings = { ...VIDEO_CORE_SETTINGS_DEFAULTS, subtitleDelay: 2 }
    const styled = { ...settings, subtitleCustomization: { enabled: true, fontName: "Slow", outlineColor: "#FF0000" } }
    const manager = play({ settings: styled })
    await manager.selectTrack(3)
    // 0xFF0000 * 256 with a transparency of 0 gives 0xFF000000.
    expect(layer.style).toMatchObject({ Name: "CustomDefault", FontName: "Slow", OutlineColour: 0xff000000 })
    // The layer takes an offset with the opposite sign: a delay of 2 seconds becomes -2, and
    // below, -0.5 becomes 0.5.
    expect(layer).toMatchObject({ fonts: [expect.stringMatching("/Slow.woff2$")], timeOffset: -2, isPlainText: true })
    void manager.updateSettings({ ...settings, subtitleDelay: -0.5 })
    expect([layer.style, layer.timeOffset]).toEqual([null, 0.5])

    void manager.updateSettings(styled)
    expect(layer.style).not.toBeNull()
    // The user's style is still turned on here, but the Spanish track has several styles, so the
    // override is removed.
    await manager.selectTrack(4)
    expect(layer).toMatchObject({ style: null, isPlainText: false })
})

test("lists embedded tracks and then files, and selects them in this order before turning subtitles off", () => {
    // A file that isn't meant for libass doesn't appear in the list, so the two files give one
    // entry with the number 1000.
    const captions = { ...file, useLibassRenderer: false }
    const manager = play({
        tracks: [spanish, { ...english, name: "Full", default: true, forced: true }],
        files: [captions, file],
    })
    // Track 4 is passed in first, but the list is sorted by number. getNextTrackNumber depends on
    // this, because it takes the first greater number.
    expect(manager.getTracks()).toMatchObject([
        { number: 3, label: "Full", language: "eng", default: true, forced: true },
        { number: 4, language: "spa" },
        { number: 1000, label: "A file" },
    ])
    // Starting from off, the steps are 3, 4 and 1000. Nothing follows 1000, so the last step gives
    // -1.
    expect([null, 3, 4, 1000].map((number) => manager.getNextTrackNumber(number))).toEqual([3, 4, 1000, -1])
})

test("the next episode uses the selected track, or none if the user turned subtitles off", async () => {
    // The three playbacks share this store and the media ID, which is how a choice reaches the
    // next episode.
    const store = createStore()
    const playNext = (tracks: MkvTrackInfo[]) =>
        play({ tracks, memory: getTrackMemory(store, "subtitles", { media: { id: 7 } } as never) })
    const first = playNext([english, spanish])
    await first.selectTrack(4)
    // The Spanish track has another number in this episode, so the remembered choice can't be
    // found by its number alone.
    const second = playNext([english, { ...spanish, number: 9 }])
    expect(second.getSelectedTrackNumberOrNull()).toBe(9)
    // Off is remembered as a choice of its own. Otherwise the third playback would select a
    // default track.
    second.setNoTrack()
    expect(playNext([english, spanish]).getSelectedTrackNumberOrNull()).toBeNull()
})

test("converts files of other formats and applies the user's style, and shows an error if the conversion fails", async () => {
    // Undefined for every other source, which the manager has to treat as a failed conversion.
    const convert = vi.fn(async (src?: string, _content?: string) =>
        src === "/a.srt" ? "the converted file" : undefined,
    )
    const manager = play({
        tracks: [],
        files: [{ ...file, type: "srt", src: "/a.srt" }],
        settings: { ...VIDEO_CORE_SETTINGS_DEFAULTS, subtitleCustomization: { enabled: true, fontSize: 82 } },
        fetchAndConvertToASS: convert,
    })
    await whenSelected(manager)
    expect(layer).toMatchObject({ script: "the converted file", isPlainText: true, style: { FontSize: 82 } })

    // The second file gets the number 1001. It has no URL, so the converter receives undefined and
    // the text.
    await manager.addFileTrack({ type: "srt", content: "a pasted text" })
    await waitFor(() => expect(showError).toHaveBeenLastCalledWith("Failed to convert subtitle track"))
    expect(convert).toHaveBeenLastCalledWith(undefined, "a pasted text")
    convert.mockRejectedValueOnce(new Error("no server"))
    // The failed conversion left no content, so selecting the track converts it again, this time
    // with a rejection whose text appears in the toast.
    await manager.selectTrack(1001)
    await waitFor(() => expect(showError).toHaveBeenLastCalledWith("Failed to load subtitle track: no server"))
})

test("requests each translation only once, keeps it while translation is off, and leaves tracks in that language alone", async () => {
    const sendTranslateRequest = vi.fn()
    const manager = play({ translateTargetLang: "es", sendTranslateRequest })
    await manager.selectTrack(3)
    // Two of the three lines have the same text, so only "Yes" and "No" are requested. Lines are
    // held back until their translation is known.
    void manager.onSubtitleEvents([line(3, "Yes"), line(3, "Yes", 5), line(3, "No", 7)])
    expect(layer.lines).toEqual([])
    // One reply releases both waiting lines, and the line at 9 uses the stored translation without
    // a request. That makes three.
    manager.processEventTranslationQueue("Yes", "Sí")
    void manager.onSubtitleEvents([line(3, "Yes", 9)])
    expect(layer.lines).toEqual(["Sí", "Sí", "Sí"])
    void manager.onSubtitleEvents([line(4, "Adiós")])
    await manager.selectTrack(4)
    expect(layer.lines).toEqual(["Adiós"])
    await manager.selectTrack(3)

    // Turning translation off shows all four recorded lines in their original language.
    manager.updateShouldTranslate(null)
    expect(layer.lines).toEqual(["Yes", "Yes", "No", "Yes"])
    // A reply that arrives while translation is off is stored, so "No" needs no second request
    // afterwards.
    manager.processEventTranslationQueue("No", "Tampoco")
    manager.updateShouldTranslate("es")
    expect(layer.lines).toEqual(["Sí", "Sí", "Tampoco", "Sí"])
    expect(sendTranslateRequest.mock.calls).toEqual([["Yes"], ["No"]])

    // Translations belong to one language. Both texts are requested again for French, which makes
    // 2 + 2 = 4 calls.
    manager.updateShouldTranslate("fr")
    expect(layer.lines).toEqual([])
    expect(sendTranslateRequest).toHaveBeenCalledTimes(4)
})

test("requests the translation of a file, unless another file is in that language, and shows it when it arrives", async () => {
    vi.stubGlobal("fetch", async () => new Response("the file"))
    const sendTranslateRequest = vi.fn()
    const files = [file, { ...file, language: "fre" }]
    const manager = play({ tracks: [], files, translateTargetLang: "es", sendTranslateRequest })
    await whenSelected(manager)
    expect(sendTranslateRequest.mock.calls).toEqual([[undefined, { ...file, index: 1000 }]])

    const listed: number[][] = []
    manager.setTracksLoadedEventListener((tracks) => listed.push(tracks.map(({ number }) => number)))
    // The index names the file that was translated. The two existing files are 1000 and 1001, so
    // the translation becomes 1002.
    await manager.addFileTrack({ type: "ass", content: "the translation", index: 1000 })
    await waitFor(() => expect(layer.script).toBe("the translation"))
    expect(listed).toEqual([[1000, 1001, 1002]])
    // Track 1001 is already in French, so it is selected and nothing is requested.
    manager.updateShouldTranslate("fr")
    await waitFor(() => expect(layer.script).toBe("the file"))
    expect(manager.getSelectedTrackNumberOrNull()).toBe(1001)
    expect(sendTranslateRequest).toHaveBeenCalledOnce()

    // Requests a translation of track 1001 and turns subtitles off before it arrives. The
    // translation is still listed, as 1003, but must not be selected.
    manager.updateShouldTranslate("de")
    manager.setNoTrack()
    await manager.addFileTrack({ type: "ass", content: "another translation", index: 1001 })
    expect(listed.at(-1)).toContain(1003)
    expect(manager.getSelectedTrackNumberOrNull()).toBeNull()
})

/** Runs the PGS renderer's worker in the page, and returns a function that reads what the worker has drawn. */
function providePgsWorker() {
    // Passes each message directly to the handler that the imported worker module has set on the
    // page's global object.
    class PageWorker {
        postMessage = (data: unknown) => self.onmessage?.({ data } as MessageEvent)
        terminate = () => {}
    }
    vi.stubGlobal("Worker", PageWorker)
    // The image's string is handed on unchanged through fetch and createImageBitmap, so that a
    // drawing can be recognized by it.
    vi.stubGlobal("fetch", async (image: string) => ({ blob: async () => image }))
    vi.stubGlobal("createImageBitmap", async (image: string) => ({ image, close: () => {} }))
    let drawn: unknown[] = []
    const context = {
        clearRect: () => {
            drawn = []
        },
        drawImage: ({ image }: { image: string }, ...place: number[]) => {
            drawn = [image, ...place]
        },
    }
    const transfer = vi.spyOn(HTMLCanvasElement.prototype, "transferControlToOffscreen")
    transfer.mockReturnValue({ getContext: () => context } as never)
    // Unstubbing the globals after each test doesn't restore a spy on a prototype.
    onTestFinished(() => transfer.mockRestore())
    return () => drawn
}

test("draws the images of a PGS track at their times and positions", async () => {
    const getDrawn = providePgsWorker()
    // Replaced when the renderer creates its observer, so that the test can report a new size
    // itself.
    let reportResize = () => {}
    class PageResizeObserver {
        constructor(report: () => void) {
            reportResize = report
        }
        observe() {}
        disconnect() {}
    }
    vi.stubGlobal("ResizeObserver", PageResizeObserver)
    const player = document.createElement("div")
    const box = { width: 960, height: 600 }
    // The client size is read through getters, because the test changes the box later.
    const videoElement = Object.defineProperties(document.createElement("video"), {
        videoWidth: { value: 1920 },
        videoHeight: { value: 1080 },
        clientWidth: { get: () => box.width },
        clientHeight: { get: () => box.height },
    })
    player.append(videoElement)
    const track = { number: 3, codecID: "S_HDMV/PGS" }
    const mkvMetadata = { tracks: [track], subtitleTracks: [track, spanish] }
    const subtitleTracks = [{ type: "ass", content: "a file", useLibassRenderer: true }]
    const manager = play({ videoElement, playbackInfo: { mkvMetadata, subtitleTracks } })
    const place = { x: "100", y: "900", width: "400", height: "100", canvas_width: "1920", canvas_height: "1080" }
    const crop = { crop_x: "1", crop_y: "2", crop_width: "30", crop_height: "40" }
    const receive = (image: string, startTime: number, extraData: MkvSubtitleEvent["extraData"]) =>
        void manager.onSubtitleEvents([{ ...line(3, image, startTime), codecID: track.codecID, extraData }])
    receive("one", 10_000, place)
    await whenSelected(manager)
    receive("two", 20_000, { ...place, ...crop })

    const expectDrawn = async (time: number, drawn: unknown[]) => {
        videoElement.currentTime = time
        await waitFor(() => expect(getDrawn()).toEqual(drawn))
    }
    // The 1920x1080 picture is drawn at half size in the 960x600 element, so 100, 900, 400 and 100
    // become 50, 450, 200 and 50.
    const one = ["one", 50, 450, 200, 50]
    // The crop comes first, as the source rectangle of drawImage, and isn't scaled.
    const two = ["two", 1, 2, 30, 40, 50, 450, 200, 50]
    await expectDrawn(10.5, one)
    // The first image starts at 10 s and lasts 1 s, so nothing is left at 15 s.
    await expectDrawn(15, [])
    await expectDrawn(20.5, two)
    // With a delay of 10 s, the image from 10 to 11 s is due from 20 to 21 s.
    void manager.setSubtitleDelay(10)
    await expectDrawn(20.6, one)
    const { style } = player.querySelector("canvas") as HTMLCanvasElement
    // The picture is 540 pixels high in a box of 600, which leaves 30 above it.
    expect([style.left, style.top, style.width]).toEqual(["0px", "30px", "960px"])

    // Off, an embedded text track and a file each have to remove the image. Going back to track 3
    // must bring it back from the kept events, with a blank script in libass.
    for (const number of [-1, 4, 1000]) {
        await manager.selectTrack(number)
        await waitFor(() => expect(getDrawn()).toEqual([]))
        await manager.selectTrack(3)
        expect(layer.script).toBe(BLANK_SCRIPT)
        await expectDrawn(30.5, two)
    }
    // The video now fits at full size, which leaves (2000 - 1920) / 2 = 40 pixels on the left.
    Object.assign(box, { width: 2000, height: 1080 })
    reportResize()
    await expectDrawn(30.5, ["two", 1, 2, 30, 40, 100, 900, 400, 100])
    expect([style.left, style.top, style.width]).toEqual(["40px", "0px", "1920px"])
    manager.destroy()
    expect(player.querySelector("canvas")).toBeNull()
})
