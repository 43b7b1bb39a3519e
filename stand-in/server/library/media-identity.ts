import { SPECIAL_ANIME } from "./special-anime"

/** Extensions give the media of their own sources ids from here on, out of AniList's reach. */
const FIRST_CUSTOM_ID = 2 ** 31

interface Work {
    kind: "anime" | "manga"
    id: number
    /** The extension whose source it comes from, if AniList doesn't have it. */
    source?: string
}

/** The ids that a work goes by, and its page in the web. */
export function identifyMedia({ kind, id, source = id === SPECIAL_ANIME.ofCustomSource ? "attic-shelf" : "" }: Work) {
    if (!source) return { id, idMal: id + 50_000, siteUrl: `https://anilist.co/${kind}/${id}` }
    const page = `https://${source}.example/works/${id}`
    return { id: FIRST_CUSTOM_ID + id, siteUrl: `${pageMark(source)}${page}` }
}

const pageMark = (source: string) => `ext_custom_source_${source}|END|`

export const isOfSource = ({ siteUrl }: { siteUrl?: string | null }, source: string) =>
    Boolean(siteUrl?.startsWith(pageMark(source)))

export const isOfCustomSource = ({ id }: { id: number }) => id >= FIRST_CUSTOM_ID

/** The number in the catalogue. */
export const catalogueNumber = (mediaId: number) => mediaId % FIRST_CUSTOM_ID
