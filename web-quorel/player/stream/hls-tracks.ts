import type { Level, MediaPlaylist } from "hls.js"

export interface HlsQualityLevel {
    /** Index in the HLS player's list of levels. */
    index: number
    height?: number
    width?: number
    /** Bits per second. */
    bitrate: number
    name: string
}

export interface HlsAudioTrack {
    id: number
    name: string
    language?: string
    default: boolean
}

export const AUTOMATIC_LEVEL = -1

export function toQualityLevels(levels: Pick<Level, "height" | "width" | "bitrate">[]): HlsQualityLevel[] {
    return levels.map(({ height, width, bitrate }, index) => ({
        index,
        height,
        width,
        bitrate,
        name: height ? `${height}p` : `Level ${index + 1}`,
    }))
}

/**
 * Returns the index of the level with the preferred height, such as "720p", or else of the level with the lowest
 * bitrate. Returns -1 for "auto", and undefined without a usable preference.
 */
export function matchPreferredQualityLevel(
    levels: HlsQualityLevel[],
    preferredQuality: string | null | undefined,
): number | undefined {
    const wish = preferredQuality?.trim().toLowerCase()
    if (!wish || levels.length === 0) return undefined
    const height = wish.match(/\b(\d{3,4})p\b/)?.[1]
    if (!height) return /\b(auto|default)\b/.test(wish) ? AUTOMATIC_LEVEL : undefined
    const level =
        levels.find((each) => each.height === Number(height)) ??
        levels.reduce((lowest, each) => (each.bitrate < lowest.bitrate ? each : lowest))
    return level.index
}

type Rendition = Pick<MediaPlaylist, "name" | "default"> &
    Partial<Pick<MediaPlaylist, "id" | "groupId" | "lang" | "audioCodec">>

/** Converts the HLS player's audio tracks and removes exact duplicates. */
export function toAudioTracks(renditions: Rendition[]): HlsAudioTrack[] {
    const distinct = new Map<string, HlsAudioTrack>()
    renditions.forEach(({ id, groupId, lang, name, audioCodec, default: isDefault }, position) => {
        const key = JSON.stringify([id ?? position, groupId, lang ?? "unknown", name, audioCodec])
        if (distinct.has(key)) return
        distinct.set(key, {
            id: id ?? position,
            name: name || lang || `Track ${id}`,
            language: lang,
            default: isDefault,
        })
    })
    return [...distinct.values()]
}
