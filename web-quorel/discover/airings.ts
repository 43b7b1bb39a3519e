import type { AnilistAiringSchedule, AnilistPage } from "@/core/records/anilist-page"

/** Returns the airings of Japanese anime, without adult content and shorts. */
export function filterAirings(page: AnilistPage | null | undefined): AnilistAiringSchedule[] {
    return (page?.Page?.airingSchedules ?? []).filter((airing): airing is AnilistAiringSchedule => {
        const { isAdult, type, countryOfOrigin, format } = airing?.media ?? {}
        return isAdult === false && type === "ANIME" && countryOfOrigin === "JP" && format !== "TV_SHORT"
    })
}
