import type { PluginComponents } from "./plugin-component"
import type { PluginGivenId } from "./plugin-given-id"

export interface PluginModalContent {
    title?: string
    description?: string
    className?: string
    components?: PluginComponents
}

export type PluginModalState = PluginModalContent & {
    /** Anything but "open" and "close" changes the members that are sent along. */
    action: string
}

export interface PluginCommandPaletteInfo {
    extensionId: string
    /** As in "meta+j". */
    keyboardShortcut: string
    placeholder: string
}

export interface PluginCommandPaletteItem {
    id: PluginGivenId
    /** What is typed is looked for in it. */
    value: string
    label: string
    /** In place of a label. */
    components?: PluginComponents
    heading: string
    /** How it is looked for: "includes" or "startsWith". Without it the item is always there. */
    filterType: string
}
