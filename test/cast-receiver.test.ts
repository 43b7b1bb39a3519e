import { readFile } from "node:fs/promises"
import { extname, join, resolve } from "node:path"
import { chromium } from "playwright-core"
import { expect, onTestFinished, test, vi } from "vitest"
import type { CastReceiverMessage, CastSenderMessage, CastSubtitleEvent, CastTrackInfo } from "../src/cast/cast-types"
import { findWebEngine } from "../stand-in/desktop/find-web-engine"
import { until } from "../tools/running-application"
import { buildFolder } from "./start-application"

const RECEIVER = "https://receiver.example/quorel/"
const NAMESPACE = "urn:x-cast:com.quorel.cast"
const WAITING = { timeout: 60_000, interval: 100 }
const SAMPLE_VIDEO = resolve(import.meta.dirname, "../stand-in/server/video/sample/episode.mkv")
const TYPES: Record<string, string> = { ".html": "text/html", ".js": "text/javascript", ".wasm": "application/wasm" }

/**
 * Simulates Google's receiver framework and the device's player, whose video element appears late. Records the messages
 * to senders in `platform.messages`.
 */
const FRAMEWORK = `
    globalThis.platform = { messages: [], tell: {}, interceptors: {}, listeners: {} }
    customElements.define("cast-media-player", class extends HTMLElement {
        async connectedCallback() {
            const video = Object.assign(document.createElement("video"), { muted: true })
            Object.assign(video.style, { width: "100%", height: "100%" })
            video.src = URL.createObjectURL(await (await fetch("video")).blob())
            this.attachShadow({ mode: "open" }).append(video)
            platform.video = video
        }
    })
    const context = {
        getPlayerManager: () => ({
            setMessageInterceptor: (type, interceptor) => { platform.interceptors[type] = interceptor },
            addEventListener: (type, listener) => { platform.listeners[type] = listener },
        }),
        addCustomMessageListener: (namespace, listener) => { platform.tell[namespace] = listener },
        start: (options) => { platform.options = options },
        sendCustomMessage: (namespace, sender, message) => {
            if (namespace === "${NAMESPACE}" && !sender) platform.messages.push(message)
        },
    }
    globalThis.cast = { framework: {
        CastReceiverContext: { getInstance: () => context },
        CastReceiverOptions: class {},
        messages: { MessageType: { LOAD: "LOAD" } },
        events: { EventType: { SEEKED: "SEEKED" } },
        system: { MessageType: { JSON: "JSON" } },
    } }
`

/** Returns the names of the screen's quarters that contain subtitles, such as "top left". */
const DRAWN = `(() => {
    const canvas = platform.video.parentNode.querySelector("canvas")
    if (!canvas) return "no renderer"
    const copy = new OffscreenCanvas(200, 100).getContext("2d", { willReadFrequently: true })
    copy.drawImage(canvas, 0, 0, 200, 100)
    const isDrawn = (x, y) => copy.getImageData(x, y, 100, 50).data.some((value) => value > 0)
    const quarters = { "top left": [0, 0], "top right": [100, 0], "bottom left": [0, 50], "bottom right": [100, 50] }
    return Object.keys(quarters).filter((name) => isDrawn(...quarters[name])).join(", ")
})()`

async function openReceiver({ missing = "" } = {}) {
    const browser = await chromium.launch({ executablePath: findWebEngine() })
    onTestFinished(() => browser.close())
    const page = await browser.newPage()
    const requests: string[] = []
    await page.route("**", async (route) => {
        const url = route.request().url()
        if (url.endsWith("/cast_receiver_framework.js")) {
            return route.fulfill({ contentType: "text/javascript", body: FRAMEWORK })
        }
        const name = url.slice(RECEIVER.length) || "index.html"
        requests.push(name)
        if (!url.startsWith(RECEIVER) || name === missing) return route.fulfill({ status: 404 })
        const body = await readFile(name === "video" ? SAMPLE_VIDEO : join(buildFolder, "cast-receiver", name))
        return route.fulfill({ contentType: TYPES[extname(name)], body })
    })
    await page.goto(RECEIVER)
    const run = <Value>(code: string) => page.evaluate(code) as Promise<Value>
    return {
        run,
        timesRequested: (name: string) => requests.filter((request) => request === name).length,
        tell: (message: CastSenderMessage) =>
            run(`platform.tell["${NAMESPACE}"]({ data: ${JSON.stringify(message)} }), undefined`),
        seek: async (time: number) => {
            await until("the video", () => run<boolean>("platform.video?.readyState > 1"))
            await run(`new Promise((resolve) => {
                platform.video.onseeked = () => resolve()
                platform.video.currentTime = ${time}
            })`)
        },
        /**
         * Waits until only these quarters of the screen contain subtitles. Reports a seek before each check, so that
         * the page redraws the subtitles.
         */
        waitForSubtitles: (where: string) =>
            vi.waitFor(async () => expect(await run(`platform.listeners.SEEKED(), ${DRAWN}`)).toBe(where), WAITING),
        waitForMessages: async (count: number) => {
            await until("the page's messages", () => run<boolean>(`platform.messages.length >= ${count}`))
            return run<CastReceiverMessage[]>("platform.messages.splice(0)")
        },
    }
}

const track = (number: number, codecPrivate?: string): CastTrackInfo => {
    const codecID = "S_TEXT/ASS"
    return { number, name: "", language: "eng", codecID, codecPrivate, default: false, forced: false }
}
const line = (trackNumber: number, text: string, style?: string): CastSubtitleEvent => {
    return { trackNumber, startTime: 1000, duration: 3000, text, codecID: "S_TEXT/ASS", style }
}
/** An ASS header. Its style "Sign" places text at the bottom right. */
const SIGNS = `[Script Info]\r
ScriptType: v4.00+\r
PlayResX: 640\r
PlayResY: 360\r
\r
[V4+ Styles]\r
Format: Name, Fontname, Fontsize, PrimaryColour, Alignment, MarginL, MarginR, MarginV\r
Style: Default,Roboto Medium,24,&H00FFFFFF,7,20,20,20\r
Style: Sign,Roboto Medium,24,&H00FFFFFF,3,20,20,20\r
\r
[Events]\r
Format: Layer, Start, End, Style, Name, MarginL, MarginR, MarginV, Effect, Text\r
\0`

test("draws the selected track's subtitles over the video, and discards them when the next video loads", async () => {
    const { run, tell, seek, waitForSubtitles, waitForMessages } = await openReceiver()
    expect(await waitForMessages(1)).toEqual([{ type: "receiverReady" }])
    expect(await run("platform.options")).toEqual({
        disableIdleTimeout: true,
        customNamespaces: { [NAMESPACE]: "JSON" },
    })
    await seek(2)
    await waitForSubtitles("")

    await tell({ type: "setTracks", payload: [track(2), track(3, SIGNS)] })
    await tell({ type: "switchTrack", payload: { trackNumber: 2 } })
    await tell({ type: "subtitleEvents", payload: [line(3, "A sign", "Sign"), line(2, "{\\an7}Hello, world")] })
    await waitForSubtitles("top left")
    await tell({ type: "switchTrack", payload: { trackNumber: 3 } })
    await waitForSubtitles("bottom right")
    await tell({ type: "switchTrack", payload: { trackNumber: 4 } })
    await waitForSubtitles("")
    const changes = [2, 3].map((trackNumber) => ({ type: "subtitleTrackChanged", payload: { trackNumber } }))
    expect(await waitForMessages(2)).toEqual(changes)

    const request = { media: { contentId: "next", contentType: "video/mp4" } }
    expect(await run(`platform.interceptors.LOAD(${JSON.stringify(request)})`)).toEqual(request)
    await tell({ type: "switchTrack", payload: { trackNumber: 3 } })
    await tell({ type: "subtitleEvents", payload: [line(3, "{\\an9}The next video")] })
    await waitForSubtitles("top right")
})

test("loads each font once, but retries a font that failed to load", async () => {
    const font = "fonts/Roboto-Medium.ttf"
    const { tell, timesRequested, waitForSubtitles } = await openReceiver({ missing: "missing.ttf" })
    await waitForSubtitles("")
    await until("a second attempt", async () => {
        await tell({ type: "fonts", payload: [RECEIVER + font, `${RECEIVER}missing.ttf`] })
        return timesRequested("missing.ttf") > 1
    })
    expect(timesRequested(font)).toBe(1)
})

test.each(["jassub-worker.js", "jassub-worker-modern.wasm"])(
    "if %s is missing, reports to the sender that the subtitle renderer failed to start",
    async (missing) => {
        const { waitForMessages } = await openReceiver({ missing })
        const [, failure] = await waitForMessages(2)
        expect(failure).toEqual({
            type: "error",
            payload: expect.stringMatching(/^The subtitle renderer failed to start: ./),
        })
    },
)
