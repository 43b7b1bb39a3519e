import type { HomeItemType } from "@/core/records/home-item"

/** Version of the options of each item type. Increase a version when its stored options become incompatible. */
export const HOME_ITEM_VERSIONS: Record<HomeItemType, number> = {
    "centered-title": 1,
    "anime-continue-watching": 1,
    "anime-continue-watching-header": 1,
    "anime-library": 2,
    "my-lists": 1,
    "local-anime-library": 2,
    "library-upcoming-episodes": 1,
    "aired-recently": 1,
    "missed-sequels": 1,
    "anime-schedule-calendar": 2,
    "local-anime-library-stats": 1,
    "discover-header": 1,
    "anime-carousel": 3,
    "manga-carousel": 1,
    "manga-library": 2,
}
