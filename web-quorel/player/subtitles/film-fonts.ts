import { getServerBaseUrl } from "@/core/api/server-address"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"

/** Gives the addresses of the fonts that a film brings for its subtitles. */
export async function listFilmFonts(
    { mkvMetadata, libassFonts }: VideoCorePlaybackInfo,
    /** Signs the addresses of attached fonts: "?token=…", or nothing. */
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
