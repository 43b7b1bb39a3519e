const STORAGE_KEY = "mpv-vorta:debug-video"
const FIRST_FRAMES = 12
const FRAME_SAMPLE = 120

declare global {
    var __mpvVortaVideoDebug: boolean | undefined
}

/** Whether the debug log of the video presenter is enabled. */
function isOn(): boolean {
    try {
        return (
            globalThis.__mpvVortaVideoDebug === true ||
            localStorage.getItem(STORAGE_KEY) === "1" ||
            new URLSearchParams(location.search).get("mpvVortaDebugVideo") === "1"
        )
    } catch {
        return false
    }
}

export function logPresenter(event: string, details: object): void {
    if (isOn()) console.info(`[mpv-vorta:video-presenter] ${JSON.stringify({ event, ...details })}`)
}

/** Whether to log this frame: only the first frames and then every `FRAME_SAMPLE`th are logged. */
export function isSampledFrame(frameId: number): boolean {
    return frameId <= FIRST_FRAMES || frameId % FRAME_SAMPLE === 0
}
