import type { AnimeMedia } from "@/core/records/anime-media"

/** Lowest ID of media from custom sources, which extensions provide. AniList's IDs are lower. */
const FIRST_ID = 2 ** 31

/**
 * In media of custom sources, `siteUrl` contains the extension's ID and, after the separator, the URL of the media's
 * page.
 */
const PREFIX = "ext_custom_source_"
const SEPARATOR = "|END|"

type CustomSourceMedia = Pick<AnimeMedia, "siteUrl"> | null | undefined

export function isCustomSourceMediaId(mediaId: number | null | undefined): boolean {
    return !!mediaId && mediaId >= FIRST_ID
}

/** Returns the ID of the extension that provides the media, which must come from a custom source. */
export function getCustomSourceProviderId(media: CustomSourceMedia): string | undefined {
    return splitSiteUrl(media)?.[0]
}

/** Returns the URL of the media's page at its source. */
export function getCustomSourceSiteUrl(media: CustomSourceMedia): string | undefined {
    const parts = splitSiteUrl(media)
    return parts?.[1] ?? parts?.[0]
}

function splitSiteUrl(media: CustomSourceMedia): string[] | undefined {
    return media?.siteUrl ? media.siteUrl.replace(PREFIX, "").split(SEPARATOR) : undefined
}
