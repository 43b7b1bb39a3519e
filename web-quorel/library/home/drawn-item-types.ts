import type { HomeItemType } from "@/core/records/home-item"
import { isFilled } from "@/ui/layout/place"
import { HomeLocalAnimeLibrary, HomeMangaLibrary, HomeMyLists, HomeScheduleCalendar } from "../places"
import { HOME_ITEM_VERSIONS } from "./home-item-versions"

const IS_DRAWN: { [Type in HomeItemType]?: boolean } = {
    "my-lists": isFilled(HomeMyLists),
    "manga-library": isFilled(HomeMangaLibrary),
    "local-anime-library": isFilled(HomeLocalAnimeLibrary),
    "anime-schedule-calendar": isFilled(HomeScheduleCalendar),
}

/** The home items that would be seen if they were added. */
export const DRAWN_ITEM_TYPES = (Object.keys(HOME_ITEM_VERSIONS) as HomeItemType[]).filter(
    (type) => IS_DRAWN[type] !== false,
)
