import { generateUuidV4 } from "@/core/browser/uuid"
import type { HomeItem, HomeItemType } from "@/core/records/home-item"
import { HOME_ITEM_DEFINITIONS } from "../home/home-item-definitions"
import { HOME_ITEM_VERSIONS } from "../home/home-item-versions"

/** An item that the home screen can draw. */
export type KnownHomeItem = HomeItem & { type: HomeItemType }

export function getKnownItems(items: HomeItem[]): KnownHomeItem[] {
    return items.filter((item): item is KnownHomeItem => !!item.type && item.type in HOME_ITEM_VERSIONS)
}

/** As it is saved: without the items of unknown types, the others as of today's version. Their options stay. */
export function normalizeHomeItems(items: HomeItem[]): HomeItem[] {
    return getKnownItems(items).map((item) => ({ ...item, schemaVersion: HOME_ITEM_VERSIONS[item.type] }))
}

export function createHomeItem(type: HomeItemType): HomeItem {
    return { id: generateUuidV4(), type, schemaVersion: HOME_ITEM_VERSIONS[type] }
}

const REPEATABLE_TYPES: HomeItemType[] = ["anime-carousel", "manga-carousel", "centered-title", "my-lists"]

/** What can still be added, by name. */
export function getAvailableTypes(layout: HomeItem[]): HomeItemType[] {
    const used = new Set(layout.map(({ type }) => type))
    const nameOf = (type: HomeItemType) => HOME_ITEM_DEFINITIONS[type].name
    return (Object.keys(HOME_ITEM_VERSIONS) as HomeItemType[])
        .filter((type) => REPEATABLE_TYPES.includes(type) || !used.has(type))
        .sort((a, b) => nameOf(a).localeCompare(nameOf(b)))
}
