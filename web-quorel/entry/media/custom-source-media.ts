import type { AnimeMedia } from "@/core/records/anime-media"

/** Extensions give the media of their own sources ids from here on, out of AniList's reach. */
const FIRST_ID = 2 ** 31

/** The `siteUrl` of such a media names its extension and, behind the separator, its page at the source. */
const PREFIX = "ext_custom_source_"
const SEPARATOR = "|END|"

type CustomSourceMedia = Pick<AnimeMedia, "siteUrl"> | null | undefined

export function isCustomSourceMediaId(mediaId: number | null | undefined): boolean {
    return !!mediaId && mediaId >= FIRST_ID
}

/** The id of the extension that the media comes from. */
export function getCustomSourceProviderId(media: CustomSourceMedia): string | undefined {
    return splitSiteUrl(media)?.[0]
}

/** The address of the media's page at its source. */
export function getCustomSourceSiteUrl(media: CustomSourceMedia): string | undefined {
    const parts = splitSiteUrl(media)
    return parts?.[1] ?? parts?.[0]
}

function splitSiteUrl(media: CustomSourceMedia): string[] | undefined {
    return media?.siteUrl ? media.siteUrl.replace(PREFIX, "").split(SEPARATOR) : undefined
}
