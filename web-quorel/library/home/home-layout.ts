import type { HomeItem, HomeItemType } from "@/core/records/home-item"
import { HOME_ITEM_VERSIONS } from "./home-item-versions"

/** A home item whose type this client supports. */
export type KnownHomeItem = HomeItem & { type: HomeItemType }

/** The home screen's items if the user hasn't saved any. */
export const DEFAULT_HOME_ITEMS: HomeItem[] = [
    { id: "anime-continue-watching", type: "anime-continue-watching", schemaVersion: 1 },
    {
        id: "anime-library",
        type: "anime-library",
        schemaVersion: 1,
        options: { statuses: ["CURRENT", "PAUSED", "PLANNING", "COMPLETED", "DROPPED"], layout: "grid" },
    },
]

/** Types of items that show data from the anime library. */
export const LIBRARY_ITEM_TYPES: HomeItem["type"][] = [
    "anime-continue-watching",
    "anime-library",
    "anime-continue-watching-header",
    "local-anime-library",
    "local-anime-library-stats",
    "library-upcoming-episodes",
]

/**
 * Returns the items to show. Narrow windows have no space for the continue-watching header, so a continue-watching row
 * replaces the header.
 */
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

/** Whether the item is a header. A header is only shown if it is the first item. */
export function isHeaderItem({ type }: HomeItem): boolean {
    return type === "discover-header" || type === "anime-continue-watching-header"
}

export function getHomeRows(layout: HomeItem[]): HomeItem[] {
    return layout.filter((item) => !isHeaderItem(item))
}

export function isKnownItem(item: HomeItem): item is KnownHomeItem {
    return !!item.type && Object.hasOwn(HOME_ITEM_VERSIONS, item.type)
}

/** Removes the options if they were stored for another version of the type. Returns undefined for unknown types. */
export function dropOutdatedOptions(item: HomeItem): KnownHomeItem | undefined {
    if (!isKnownItem(item)) return undefined
    const schemaVersion = HOME_ITEM_VERSIONS[item.type]
    return item.schemaVersion === schemaVersion ? item : { ...item, schemaVersion, options: undefined }
}
