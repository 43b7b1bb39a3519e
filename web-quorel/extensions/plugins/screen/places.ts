import { place } from "@/ui/layout/place"

// Each loads once a plugin runs.

export const DOMManager = place<{ extensionId: string; onUnloaded: () => void }>(() =>
    import("../dom/dom-manager").then((module) => module.DOMManager),
)
export const PluginCommandPalettes = place(() =>
    import("../palettes/plugin-command-palettes").then((module) => module.PluginCommandPalettes),
)
