import type { Received } from "./received"

/** A button or a menu item of a plugin. */
export type PluginActionItem = Received<{
    id: string
    label: string
    intent: string
    style: { [property: string]: string | number }
    loading: boolean
    disabled: boolean
    tooltipText: string
    /** On cards of media: the kind of card that has the item. */
    for: "anime" | "manga" | "both"
    /** On episodes: the list that has the item. */
    type: string
}>

/** All that a plugin has in one kind of place: "buttons" on pages, "items" in menus. */
export type PluginActionShare = Received<{ buttons: PluginActionItem[]; items: PluginActionItem[] }>
