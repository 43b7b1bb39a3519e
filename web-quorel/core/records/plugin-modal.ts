import type { PluginComponents } from "./plugin-component"
import type { Received } from "./received"

export type PluginModalState = Received<{
    /** Anything but "open" and "close" changes the members that are sent along. */
    action: string
    title: string
    description: string
    className: string
    components: PluginComponents
}>

export type PluginCommandPaletteInfo = Received<{
    /** As in "meta+j". */
    keyboardShortcut: string
    placeholder: string
}> & { extensionId: string }

export type PluginCommandPaletteItem = Received<{
    id: string
    /** What is typed is looked for in it. */
    value: string
    label: string
    /** In place of a label. */
    components: PluginComponents
    heading: string
    /** How it is looked for; without it the item is always there. */
    filterType: "includes" | "startsWith"
}>
