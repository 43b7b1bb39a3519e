import { subDays, subMonths } from "date-fns"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { AnilistDate } from "@/core/records/anime-media"
import type { TorrentSearchDrawerType } from "../torrent-search-state"

/**
 * Whether to search for batches, which usually appear some time after the anime has ended. Downloads search for them
 * sooner than streams.
 */
export function shouldLookForBatches(
    { media, downloadInfo }: AnimeEntry,
    type: TorrentSearchDrawerType,
    now = new Date(),
): boolean {
    if (!downloadInfo?.canBatch) return false
    if (type === "download" && !downloadInfo.episodesToDownload?.length) return false
    const endDate = readEndDate(media?.endDate)
    return !endDate || endDate <= (type === "download" ? subDays(now, 6) : subMonths(now, 1))
}

/** If the day is unknown, returns the last day of the previous month. */
function readEndDate(date: AnilistDate | null | undefined): Date | undefined {
    return date?.year ? new Date(date.year, (date.month || 1) - 1, date.day ?? 0) : undefined
}
