/**
 * Writes to the console what the browser reports about codecs, graphics and processor threads. The
 * codec tables are asked of the given video element, while WebGL and WebGPU are queried
 * separately. All but the WebGPU part is logged synchronously, so those lines can appear after the
 * caller has moved on.
 */
const VIDEO_CODECS = {
    "HEVC main": "hev1.1.6.L120.90",
    "HEVC main 10": "hev1.2.4.L120.90",
    "HEVC main still-picture": "hev1.3.E.L120.90",
    "HEVC range extensions": "hev1.4.10.L120.90",
}
const AUDIO_CODECS = { "Dolby AC3": "ac-3", "Dolby EC3": "ec-3" }

/** Logs information about this device's codecs and graphics, to help find out why a video doesn't play. */
export function logMediaCapabilities(video: HTMLVideoElement | null): void {
    if (!video) return
    // `canPlayType` returns an empty string for an unsupported type and otherwise "maybe" or
    // "probably", so the cross stands for a plain no.
    const logSupport = (name: string, type: string) => console.log(`${name} ->`, video.canPlayType(type) || "❌")
    for (const [name, codec] of Object.entries(VIDEO_CODECS)) logSupport(name, `video/mp4; codecs="${codec}"`)
    for (const [name, codec] of Object.entries(AUDIO_CODECS)) logSupport(name, `audio/mp4; codecs="${codec}"`)
    logGraphics()
    console.log("Hardware concurrency ->", navigator.hardwareConcurrency)
    console.log("User agent ->", navigator.userAgent)
    void logWebGpu()
}

function logGraphics(): void {
    const canvas = document.createElement("canvas")
    const context = canvas.getContext("webgl2") ?? canvas.getContext("webgl")
    const names = context?.getExtension("WEBGL_debug_renderer_info")
    // The renderer's names are readable only through this extension's constants. Without it,
    // nothing about WebGL is logged.
    if (!context || !names) return
    console.log("GPU Vendor ->", context.getParameter(names.UNMASKED_VENDOR_WEBGL))
    console.log("GPU Renderer ->", context.getParameter(names.UNMASKED_RENDERER_WEBGL))
    // Release the context, because browsers allow only a few WebGL contexts and then discard the oldest.
    context.getExtension("WEBGL_lose_context")?.loseContext()
}

async function logWebGpu(): Promise<void> {
    if (!navigator.gpu) {
        console.log("❌ WebGPU not supported.")
        return
    }
    // A rejected request is treated like a missing adapter, because the caller doesn't wait for
    // this promise and couldn't handle the error.
    const adapter = await navigator.gpu.requestAdapter().catch(() => null)
    if (!adapter) {
        console.log("⚠️ No WebGPU adapter found.")
        return
    }
    console.log("WebGPU adapter ->", adapter)
    console.log("WebGPU adapter features ->", adapter.features)
}
