import { isChrome, isMobile } from "@/core/browser/browser-checks"

const MATROSKA = /^video\/(x-)?matroska/

/**
 * Whether the browser can play a file with this MIME type and its codecs. Always false on mobile devices, so that the
 * original file isn't played there.
 */
export function isCodecSupported(mimeCodec: string | null | undefined): boolean {
    if (!mimeCodec || isMobile()) return false
    const video = document.querySelector("video") ?? document.createElement("video")
    const isPlayable = (type: string) => video.canPlayType(type) === "probably"
    if (isPlayable(mimeCodec)) return true
    // Chromium can play Matroska files but doesn't report it, so check the same codecs in other containers.
    if (!MATROSKA.test(mimeCodec) || !isChrome()) return false
    return ["video/mp4", "video/webm"].some((container) => isPlayable(mimeCodec.replace(MATROSKA, container)))
}
