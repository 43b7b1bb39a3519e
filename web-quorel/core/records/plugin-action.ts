import type { PluginDefinedId } from "./plugin-defined-id"

/** A plugin's button or menu item. */
export interface PluginActionItem {
    id: PluginDefinedId
    label: string
    intent: string
    style?: { [property: string]: string | number }
    loading: boolean
    disabled: boolean
    tooltipText: string
    /** For items in the menus of media cards: the kind of card that shows the item, "anime", "manga" or "both". */
    for: string
    /** For items in the menus of episodes: the kind of episode list that shows the item, such as "onlinestream". */
    type: string
}

/** A plugin's actions in one part of the interface: `buttons` for pages, `items` for menus. */
export interface PluginActions {
    buttons: PluginActionItem[]
    items: PluginActionItem[]
}
