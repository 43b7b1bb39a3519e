import { atom } from "jotai"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"

/** Every plugin's icon, in the order of the extensions' ids. */
export const pluginTrayIconsAtom = atom<PluginTrayIconData[]>([])

/** The icon that is shown although it isn't pinned, because someone asked for it. */
export const pluginTrayRequestedAtom = atom<PluginTrayIconData | null>(null)

/** The extension whose panel may be open: one at a time. */
export const pluginTrayActiveIdAtom = atom<string | null>(null)
