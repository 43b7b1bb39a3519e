import type { PluginComponents } from "./plugin-component"
import type { PluginDefinedId } from "./plugin-defined-id"

export interface PluginModalContent {
    title?: string
    description?: string
    className?: string
    components?: PluginComponents
}

export type PluginModalState = PluginModalContent & {
    /** "open" or "close". Any other value updates the open modal with the members that are sent. */
    action: string
}

export interface PluginCommandPaletteInfo {
    extensionId: string
    /** Such as "alt+k". */
    keyboardShortcut: string
    placeholder: string
}

export interface PluginCommandPaletteItem {
    id: PluginDefinedId
    /** Text that is compared with the user's input. */
    value: string
    label: string
    /** Shown if `label` is empty. */
    components?: PluginComponents
    heading: string
    /**
     * How `value` must match the input for the item to be shown: "includes" or "startsWith". Items with another filter
     * type are always shown.
     */
    filterType: string
}
