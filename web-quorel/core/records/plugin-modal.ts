import type { PluginComponents } from "./plugin-component"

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
    id: string
    /** What is typed is looked for in it. */
    value: string
    label: string
    /** In place of a label. */
    components?: PluginComponents
    heading: string
    /** How it is looked for: "includes" or "startsWith". Without it the item is always there. */
    filterType: string
}
