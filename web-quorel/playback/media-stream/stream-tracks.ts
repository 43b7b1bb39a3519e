import { getServerBaseUrl } from "@/core/api/server-address"
import type { MediastreamMediaInfo } from "@/core/records/mediastream-container"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { MediaTokens } from "./use-media-tokens"

/** Returns the file's subtitle tracks and fonts, with their URLs. */
export function listStreamTracks(
    { subtitles, fonts }: MediastreamMediaInfo,
    tokens: MediaTokens,
): Pick<VideoCorePlaybackInfo, "subtitleTracks" | "libassFonts"> {
    const folder = `${getServerBaseUrl()}/api/v1/mediastream`
    return {
        subtitleTracks: subtitles?.map(({ index, title, language, link, extension, isDefault }) => ({
            index,
            label: title || language || `Track ${index}`,
            language: language || "eng",
            src: `${folder}/subs${link}${tokens.subtitles}`,
            type: extension ?? undefined,
            default: isDefault,
            useLibassRenderer: true,
        })),
        libassFonts: fonts?.map((name) => ({ src: `${folder}/att/${encodeURIComponent(name)}${tokens.fonts}` })),
    }
}
