import { anilistDateToText } from "@/core/api/anilist-dates"
import type { AnilistListEntry } from "@/core/records/anilist-collection"
import type { EntryListData } from "@/core/records/list-entry"

/** Converts a list entry from AniList's format to the format of the server's own collections. */
export function normalizeListData(entry: AnilistListEntry): EntryListData {
    const { progress, score, status, startedAt, completedAt } = entry
    return {
        progress,
        score,
        status,
        startedAt: anilistDateToText(startedAt, 1),
        completedAt: anilistDateToText(completedAt, 1),
    }
}
