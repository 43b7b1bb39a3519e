import type { HomeItemType } from "@/core/records/home-item"
import { HOME_ITEM_DEFINITIONS } from "../home/home-item-definitions"
import type { KnownHomeItem } from "../home/home-layout"

/** Returns the type's name with options that help to distinguish the item from others of its type. */
export function getHomeItemTitle({ type, options }: KnownHomeItem): string {
    return [
        HOME_ITEM_DEFINITIONS[type].name,
        options?.name && `"${options.name}"`,
        type === "centered-title" && options?.text && `"${options.text}"`,
        type === "my-lists" && (options?.type === "manga" ? "Manga" : "Anime"),
    ]
        .filter(Boolean)
        .join(": ")
}

/** Returns a string such as "Row, Header". */
export function getHomeItemKinds(type: HomeItemType): string {
    return HOME_ITEM_DEFINITIONS[type].kind.map((kind) => kind.charAt(0).toUpperCase() + kind.slice(1)).join(", ")
}
