import { isChrome, isMobile } from "@/core/browser/browser-checks"

const MATROSKA = /^video\/(x-)?matroska/

/** Whether the page's own player decodes a file of this type, which names its codecs. Phones get what spares them. */
export function isCodecSupported(mimeCodec: string | null | undefined): boolean {
    if (!mimeCodec || isMobile()) return false
    const video = document.querySelector("video") ?? document.createElement("video")
    const isPlayable = (type: string) => video.canPlayType(type) === "probably"
    if (isPlayable(mimeCodec)) return true
    // Chromium plays such files, and says so only of the containers that it is asked about more often.
    if (!MATROSKA.test(mimeCodec) || !isChrome()) return false
    return ["video/mp4", "video/webm"].some((container) => isPlayable(mimeCodec.replace(MATROSKA, container)))
}
