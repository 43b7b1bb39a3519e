import { SPECIAL_ANIME } from "./special-anime"

/** First ID for media from extensions' custom sources. AniList's IDs are lower. */
const FIRST_CUSTOM_ID = 2 ** 31

interface Work {
    kind: "anime" | "manga"
    id: number
    /**
     * ID of the custom source that provides the media. Undefined for media from AniList, and for
     * `SPECIAL_ANIME.ofCustomSource`.
     */
    source?: string
}

/**
 * Returns the IDs of an anime or manga, and the URL of its web page. For custom sources, the URL has a prefix that
 * contains the source's ID.
 */
export function identifyMedia({ kind, id, source = id === SPECIAL_ANIME.ofCustomSource ? "attic-shelf" : "" }: Work) {
    if (!source) return { id, idMal: id + 50_000, siteUrl: `https://anilist.co/${kind}/${id}` }
    const page = `https://${source}.example/works/${id}`
    return { id: FIRST_CUSTOM_ID + id, siteUrl: `${pageMark(source)}${page}` }
}

const pageMark = (source: string) => `ext_custom_source_${source}|END|`

export const isOfSource = ({ siteUrl }: { siteUrl?: string | null }, source: string) =>
    Boolean(siteUrl?.startsWith(pageMark(source)))

export const isOfCustomSource = ({ id }: { id: number }) => id >= FIRST_CUSTOM_ID

/** Returns the ID in the catalog, without the offset for custom sources. */
export const catalogueNumber = (mediaId: number) => mediaId % FIRST_CUSTOM_ID
