import type { HomeItem } from "@/core/records/home-item"
import { DEFAULT_HOME_ITEMS, HOME_ITEM_DEFINITIONS } from "./home-item-definitions"

/** Without a library, none of them has anything to show. */
export const LIBRARY_ITEM_TYPES: HomeItem["type"][] = [
    "anime-continue-watching",
    "anime-library",
    "anime-continue-watching-header",
    "local-anime-library",
    "local-anime-library-stats",
    "library-upcoming-episodes",
]

/** The items to draw. A narrow window has no room for the continue-watching header: the row stands in for it. */
export function getEffectiveLayout(stored: HomeItem[] | null | undefined, isNarrow: boolean): HomeItem[] {
    const items = stored?.length ? stored : DEFAULT_HOME_ITEMS
    if (!isNarrow || items[0]?.type !== "anime-continue-watching-header") return items
    return items
        .filter(({ type }) => type !== "anime-continue-watching")
        .map((item) =>
            item.type === "anime-continue-watching-header" ? { ...item, type: "anime-continue-watching" } : item,
        )
}

export function isLibraryItem({ type }: HomeItem): boolean {
    return LIBRARY_ITEM_TYPES.includes(type)
}

export function isLibraryOnlyLayout(layout: HomeItem[]): boolean {
    return layout.every(isLibraryItem)
}

/** It is drawn at the top of the page, if it is the first, and nowhere else. */
export function isHeaderItem({ type }: HomeItem): boolean {
    return type === "discover-header" || type === "anime-continue-watching-header"
}

/** What is drawn below the header. */
export function getHomeRows(layout: HomeItem[]): HomeItem[] {
    return layout.filter((item) => !isHeaderItem(item))
}

/** Options that were written for another version of the type are left out. Absent for a type that is unknown. */
export function honourHomeItemOptions(item: HomeItem): HomeItem | undefined {
    const definition = item.type && HOME_ITEM_DEFINITIONS[item.type]
    if (!definition) return undefined
    const { schemaVersion } = definition
    return item.schemaVersion === schemaVersion ? item : { ...item, schemaVersion, options: undefined }
}
