import type { AnilistAiringSchedule, AnilistPage } from "@/core/records/anilist-page"

/** The airings that are for everybody's eyes, of Japanese anime with episodes of the usual length. */
export function chooseAirings(page: AnilistPage | null | undefined): AnilistAiringSchedule[] {
    return (page?.Page?.airingSchedules ?? []).filter((airing): airing is AnilistAiringSchedule => {
        const { isAdult, type, countryOfOrigin, format } = airing?.media ?? {}
        return isAdult === false && type === "ANIME" && countryOfOrigin === "JP" && format !== "TV_SHORT"
    })
}
