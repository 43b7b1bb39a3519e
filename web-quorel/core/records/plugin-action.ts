import type { PluginGivenId } from "./plugin-given-id"

/** A button or a menu item of a plugin. */
export interface PluginActionItem {
    id: PluginGivenId
    label: string
    intent: string
    style?: { [property: string]: string | number }
    loading: boolean
    disabled: boolean
    tooltipText: string
    /** On cards of media, the kind of card that has the item: "anime", "manga" or "both". */
    for: string
    /** On episodes: the list that has the item. */
    type: string
}

/** All that a plugin has in one kind of place: "buttons" on pages, "items" in menus. */
export interface PluginActionShare {
    buttons: PluginActionItem[]
    items: PluginActionItem[]
}
