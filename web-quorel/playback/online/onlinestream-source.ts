import type { OnlineStreamEpisodeSource } from "@/core/records/onlinestream"

/** Returns a key that identifies an episode's source by provider, server and episode number. */
export function onlinestreamFailoverKey(
    providerId?: string | null,
    server?: string | null,
    episodeNumber?: number | null,
): string {
    return [providerId, server, episodeNumber].join(":")
}

export function listOnlinestreamServers(source: OnlineStreamEpisodeSource | null | undefined): string[] {
    const servers = source?.videoSources?.flatMap(({ server }) => server || [])
    return [...new Set(servers)]
}

const KNOWN_SOURCE_TYPES = ["unknown", "mp4", "m3u8"]

export function isKnownOnlinestreamSourceType(type: string | null | undefined): boolean {
    return !!type && KNOWN_SOURCE_TYPES.includes(type)
}

export function normalizeOnlinestreamQuality(label: string | null | undefined): string | null {
    return label?.trim().toLowerCase() ?? null
}

/** Returns the quality that a label contains, such as "1080p" for "Server 1080P HD". */
export function parseOnlinestreamQuality(label: string | null | undefined): string | null {
    return normalizeOnlinestreamQuality(label)?.match(/\b(\d{3,4}p|auto|default)\b/)?.[0] ?? null
}
