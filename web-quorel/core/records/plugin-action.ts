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
    /** Kind of media card that shows the item: "anime", "manga" or "both". Only used for items on media cards. */
    for: string
    /** Episode list that shows the item, such as "onlinestream". Only used for items on episodes. */
    type: string
}

/** A plugin's actions in one part of the interface: `buttons` for pages, `items` for menus. */
export interface PluginActions {
    buttons: PluginActionItem[]
    items: PluginActionItem[]
}
