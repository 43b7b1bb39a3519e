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
    /** Buffers little, because a preview only needs a single frame. */
    previews: {
        enableWorker: false,
        lowLatencyMode: false,
        backBufferLength: 0,
        maxBufferLength: 5,
        maxMaxBufferLength: 10,
    },
} satisfies Record<string, Partial<HlsConfig>>

const loadLibrary = () => import("hls.js")

/** Loads the HLS library early, so that playback starts sooner. Errors are ignored, because playback reports them. */
export function preloadHlsPlayer(): void {
    loadLibrary().catch(() => {})
}

/** Loads the HLS library if necessary. Returns undefined if the library doesn't support the browser. */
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

/** Whether the browser plays HLS without the library. */
export function playsHlsItself(video: HTMLVideoElement): boolean {
    return video.canPlayType("application/vnd.apple.mpegurl") !== ""
}
