import { atom } from "jotai"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"

/** Tray icons of all plugins, sorted by extension id. */
export const pluginTrayIconsAtom = atom<PluginTrayIconData[]>([])

/**
 * The tray that the user has selected in the list, or that a plugin has asked to open. Its icon is shown even if it
 * isn't pinned.
 */
export const pluginTrayRequestedAtom = atom<PluginTrayIconData | null>(null)

/** Id of the extension whose panel is open. Only one can be open at a time. */
export const pluginTrayActiveIdAtom = atom<string | null>(null)
