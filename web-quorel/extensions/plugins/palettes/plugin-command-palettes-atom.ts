import { atom } from "jotai"
import type { PluginCommandPaletteInfo } from "@/core/records/plugin-modal"

/** Plugins' command palettes, sorted by extension id. A plugin has at most one. */
export const pluginCommandPalettesAtom = atom<PluginCommandPaletteInfo[]>([])
