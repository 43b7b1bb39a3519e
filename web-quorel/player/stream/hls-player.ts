import type { default as Hls, HlsConfig } from "hls.js"
import { withStreamToken } from "./stream-token"

export type HlsPlayer = Hls

const CONFIGURATIONS = {
    playback: {
        enableWorker: true,
        lowLatencyMode: false,
        backBufferLength: 90,
        enableWebVTT: true,
        renderTextTracksNatively: false,
    },
    /** Loads only what a picture needs. */
    previews: {
        enableWorker: false,
        lowLatencyMode: false,
        backBufferLength: 0,
        maxBufferLength: 5,
        maxMaxBufferLength: 10,
    },
} satisfies Record<string, Partial<HlsConfig>>

const loadLibrary = () => import("hls.js")

/** Where a playlist is likely, its first picture comes sooner. A failure shows when one is to be played. */
export function preloadHlsPlayer(): void {
    loadLibrary().catch(() => {})
}

/** The library loads with the first playlist. Nothing where the browser can't be fed by scripts. */
export async function createHlsPlayer(
    purpose: keyof typeof CONFIGURATIONS,
    streamUrl: string,
): Promise<HlsPlayer | undefined> {
    const { default: Hls } = await loadLibrary()
    if (!Hls.isSupported()) return undefined
    return new Hls({
        ...CONFIGURATIONS[purpose],
        xhrSetup: (request, address) => request.open("GET", withStreamToken(address, streamUrl)),
    })
}

/** Whether the element needs no help with playlists. */
export function playsHlsItself(video: HTMLVideoElement): boolean {
    return video.canPlayType("application/vnd.apple.mpegurl") !== ""
}
