import { atom } from "jotai"
import type { PluginCommandPaletteInfo } from "@/core/records/plugin-modal"

/** One for each plugin that has one, in the order of the extensions' ids. */
export const pluginCommandPalettesAtom = atom<PluginCommandPaletteInfo[]>([])
