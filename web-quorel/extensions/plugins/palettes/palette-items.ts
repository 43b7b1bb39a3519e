import { toComparable } from "@/core/browser/comparable-text"
import type { PluginCommandPaletteItem } from "@/core/records/plugin-modal"

/** Returns the items that match the input, grouped by heading. */
export function groupPaletteItems(items: PluginCommandPaletteItem[], input: string) {
    const groups = new Map<string, PluginCommandPaletteItem[]>()
    for (const item of items) {
        if (!matches(item, toComparable(input))) continue
        groups.set(item.heading, [...(groups.get(item.heading) ?? []), item])
    }
    return [...groups]
}

function matches({ value, filterType }: PluginCommandPaletteItem, input: string): boolean {
    const text = toComparable(value)
    if (filterType === "includes") return text.includes(input)
    if (filterType === "startsWith") return text.startsWith(input)
    return true
}
