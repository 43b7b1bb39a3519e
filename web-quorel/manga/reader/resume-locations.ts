import { checkedStoredAtom } from "@/core/state/stored-atom"
import { isRecord, isText, pickMembers } from "@/core/state/stored-values"

export interface MangaResumeLocation {
    chapterId: string
    provider: string
    pageIndex: number
    /** Milliseconds since the epoch. */
    updatedAt: number
}

/** The last location in each manga, by media ID. */
export type MangaResumeLocations = { [mediaId: string]: MangaResumeLocation }

const LONGEST_KEPT = 90 * 24 * 60 * 60 * 1000
const MAX_KEPT = 250

export const mangaResumeLocationsAtom = checkedStoredAtom<MangaResumeLocations>(
    "tov-manga-resume-locations",
    {},
    (stored) => pickMembers(stored, isLocation),
)

/** Removes old locations and limits their number. Returns the same object if nothing was removed. */
export function pruneMangaResumeLocations(locations: MangaResumeLocations): MangaResumeLocations {
    const now = Date.now()
    const entries = Object.entries(locations)
    const kept = entries
        .filter(([mediaId, location]) => mediaId && isLocation(location) && now - location.updatedAt <= LONGEST_KEPT)
        .sort(([, one], [, other]) => other.updatedAt - one.updatedAt)
        .slice(0, MAX_KEPT)
    return kept.length === entries.length ? locations : Object.fromEntries(kept)
}

function isLocation(value: unknown): value is MangaResumeLocation {
    if (!isRecord(value)) return false
    const { chapterId, provider, pageIndex, updatedAt } = value
    return (
        isText(chapterId) &&
        chapterId !== "" &&
        isText(provider) &&
        provider !== "" &&
        Number.isInteger(pageIndex) &&
        Number(pageIndex) >= 0 &&
        Number.isFinite(updatedAt)
    )
}
