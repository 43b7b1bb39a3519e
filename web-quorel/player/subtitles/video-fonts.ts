import { getServerBaseUrl } from "@/core/api/server-address"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"

/** Returns the URLs of the fonts that a video provides for its subtitles. */
export async function listVideoFonts(
    { mkvMetadata, libassFonts }: VideoCorePlaybackInfo,
    /** Returns the query string that signs the URLs of embedded fonts: "?token=…" or an empty string. */
    getToken: () => Promise<string>,
): Promise<string[]> {
    const attached = mkvMetadata?.attachments?.filter(({ type, filename }) => type === "font" && filename) ?? []
    const token = attached.length > 0 ? await getToken() : ""
    const folder = `${getServerBaseUrl()}/api/v1/directstream/att`
    return [
        ...attached.map(({ filename }) => `${folder}/${encodeURIComponent(filename ?? "")}${token}`),
        ...(libassFonts?.flatMap(({ src }) => src || []) ?? []),
    ]
}
