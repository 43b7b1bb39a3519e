import { addDays, format } from "date-fns"
import type { AnilistAiringSchedule, AnilistListRecentAiringAnimeVariables } from "@/core/records/anilist-page"
import type { ScheduleItem } from "@/core/records/library-collection"

/** An airing of AniList as the calendar takes it; nothing without the anime that airs. */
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

/** Asks for what airs in the seven days that begin so many days from now. */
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
