import { place } from "@/ui/layout/place"
import type { DOMManagerProps } from "../dom/dom-manager"

// The code of these components loads when the first plugin runs.

export const DOMManager = place<DOMManagerProps>(() => import("../dom/dom-manager").then((module) => module.DOMManager))
export const PluginCommandPalettes = place(() =>
    import("../palettes/plugin-command-palettes").then((module) => module.PluginCommandPalettes),
)
