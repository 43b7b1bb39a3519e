import { generateUuidV4 } from "@/core/browser/uuid"
import type { HomeItem, HomeItemOptions, HomeItemType } from "@/core/records/home-item"
import { HOME_ITEM_DEFINITIONS } from "../home/home-item-definitions"
import { HOME_ITEM_VERSIONS } from "../home/home-item-versions"
import { DEFAULT_HOME_ITEMS, isKnownItem, type KnownHomeItem } from "../home/home-layout"

/**
 * A function that changes the layout. It also works if another window has changed the layout in the meantime, and
 * applying it twice has no further effect.
 */
export type LayoutEdit = (items: HomeItem[]) => HomeItem[]

export function getKnownItems(items: HomeItem[]): KnownHomeItem[] {
    return items.filter(isKnownItem)
}

/**
 * Returns the edited layout for saving, without items of unknown types. All items get the current schema version of
 * their type, even if their options are outdated.
 */
export function applyEdit(edit: LayoutEdit, stored: HomeItem[] | null): HomeItem[] {
    return getKnownItems(edit(stored ?? DEFAULT_HOME_ITEMS)).map((item) => ({
        ...item,
        schemaVersion: HOME_ITEM_VERSIONS[item.type],
    }))
}

const REPEATABLE_TYPES: HomeItemType[] = ["anime-carousel", "manga-carousel", "centered-title", "my-lists"]

export function addItem(type: HomeItemType): LayoutEdit {
    const added: HomeItem = { id: generateUuidV4(), type }
    const isThere = (item: HomeItem) => item.id === added.id || (item.type === type && !REPEATABLE_TYPES.includes(type))
    return (items) => (items.some(isThere) ? items : [...items, added])
}

export function removeItem(removedId: HomeItem["id"]): LayoutEdit {
    return (items) => items.filter(({ id }) => id !== removedId)
}

export function setItemOptions(changedId: HomeItem["id"], options: HomeItemOptions): LayoutEdit {
    return (items) => items.map((item) => (item.id === changedId ? { ...item, options } : item))
}

/**
 * Returns an edit that arranges the items in the order of `sorted`. Items that aren't in `sorted` keep their position.
 */
export function sortItems(sorted: HomeItem[]): LayoutEdit {
    const order = sorted.map(({ id }) => id)
    return (items) => {
        const moved = order.flatMap((movedId) => items.find(({ id }) => id === movedId) ?? [])
        return items.map((item) => (order.includes(item.id) ? (moved.shift() ?? item) : item))
    }
}

/** Returns the types that can still be added, sorted by name. */
export function getAvailableTypes(layout: HomeItem[]): HomeItemType[] {
    const used = new Set(layout.map(({ type }) => type))
    const nameOf = (type: HomeItemType) => HOME_ITEM_DEFINITIONS[type].name
    return (Object.keys(HOME_ITEM_VERSIONS) as HomeItemType[])
        .filter((type) => REPEATABLE_TYPES.includes(type) || !used.has(type))
        .sort((a, b) => nameOf(a).localeCompare(nameOf(b)))
}
