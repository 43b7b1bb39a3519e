import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"

/** Position of each anime status in the sort order. Any other status comes right after "RELEASING". */
const STATUS_RANKS: Record<string, number> = { RELEASING: 0, NOT_YET_RELEASED: 2, FINISHED: 3 }
const OTHER_STATUS_RANK = 1

/**
 * Returns a compare function for rules. Rules whose anime isn't in the user's lists come first, and rules of ended
 * anime last.
 */
export function compareAutoDownloaderRules(mediaList: AnimeMedia[]) {
    const mediaById = new Map(mediaList.map((media) => [media.id, media]))

    return (a: AutoDownloaderRule, b: AutoDownloaderRule): number => {
        const [one, other] = [mediaById.get(a.mediaId ?? 0), mediaById.get(b.mediaId ?? 0)]
        if (!one || !other) return Number(!!one) - Number(!!other)

        const byStatus = rankStatus(one) - rankStatus(other)
        if (byStatus !== 0) return byStatus
        const [title, otherTitle] = [one.title?.userPreferred, other.title?.userPreferred]
        return title && otherTitle ? title.localeCompare(otherTitle) : 0
    }
}

const rankStatus = ({ status }: AnimeMedia) => STATUS_RANKS[status ?? ""] ?? OTHER_STATUS_RANK
