import { anilistDateToText } from "@/core/api/anilist-dates"
import type { AnilistListEntry } from "@/core/records/anilist-collection"
import type { EntryListData } from "@/core/records/list-entry"

/** Converts an entry of the user's AniList lists to the format of the server's own collections. */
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
