import { SPECIAL_ANIME } from "./special-anime"

/** Extensions give the media of their own sources ids from here on, out of AniList's reach. */
const FIRST_CUSTOM_ID = 2 ** 31

/** The ids that a work goes by, and its page in the web. */
export function identifyMedia({ kind, id }: { kind: "anime" | "manga"; id: number }) {
    if (id !== SPECIAL_ANIME.ofCustomSource) {
        return { id, idMal: id + 50_000, siteUrl: `https://anilist.co/${kind}/${id}` }
    }
    const page = `https://attic-shelf.example/works/${id}`
    return { id: FIRST_CUSTOM_ID + id, siteUrl: `ext_custom_source_attic-shelf|END|${page}` }
}

export const isOfCustomSource = ({ id }: { id: number }) => id >= FIRST_CUSTOM_ID

/** The number in the catalogue. */
export const catalogueNumber = (mediaId: number) => mediaId % FIRST_CUSTOM_ID
