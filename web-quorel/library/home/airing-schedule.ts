import { addDays, format } from "date-fns"
import type { AnilistAiringSchedule, AnilistListRecentAiringAnimeVariables } from "@/core/records/anilist-page"
import type { ScheduleItem } from "@/core/records/library-collection"

/** Converts an AniList airing to a calendar item. Undefined if the airing has no anime. */
export function toScheduleItem({ airingAt, episode, media }: AnilistAiringSchedule): ScheduleItem | undefined {
    if (!media) return undefined
    const date = new Date((airingAt ?? 0) * 1000)
    return {
        mediaId: media.id,
        title: media.title?.userPreferred,
        dateTime: date.toISOString(),
        time: format(date, "HH:mm"),
        image: media.bannerImage || media.coverImage?.medium,
        episodeNumber: episode,
        isMovie: media.format === "MOVIE",
        isSeasonFinale: !!media.episodes && media.episodes === episode,
    }
}

/** Returns query variables for airings in the seven days that start `daysFromNow` days from now. */
export function weekOfAirings(now: Date, daysFromNow: number): AnilistListRecentAiringAnimeVariables {
    return {
        airingAt_greater: toSeconds(addDays(now, daysFromNow)),
        airingAt_lesser: toSeconds(addDays(now, daysFromNow + 7)),
        notYetAired: daysFromNow >= 0,
        sort: ["TIME"],
    }
}

function toSeconds(date: Date): number {
    return Math.floor(date.getTime() / 1000)
}
