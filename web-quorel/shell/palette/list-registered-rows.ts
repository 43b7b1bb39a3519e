import type { TovCommandContextValue, TovCommandInjectable, TovCommandItem } from "@/core/state/tov-command-injectables"

type InputMatch = TovCommandItem["showBasedOnInput"]

/** The rows that the screens on display add to the palette, by heading. */
export function listRegisteredRows(
    groups: ReadonlyMap<string, TovCommandInjectable>,
    ctx: TovCommandContextValue,
): Map<string, TovCommandItem[]> {
    const headings = new Map<string, TovCommandItem[]>()
    for (const group of groups.values()) {
        for (const item of listGroup(group, ctx)) {
            const heading = item.heading || "Custom"
            const items = headings.get(heading)
            if (items) items.push(item)
            else headings.set(heading, [item])
        }
    }
    for (const items of headings.values()) items.sort((a, b) => (b.priority ?? 0) - (a.priority ?? 0))
    return headings
}

function listGroup(group: TovCommandInjectable, ctx: TovCommandContextValue): TovCommandItem[] {
    const { input } = ctx
    if (group.shouldShow?.({ ctx }) === false || (!group.isCommand && input.startsWith("/"))) return []
    return group.items.filter(
        (item) =>
            item.shouldShow?.({ ctx }) !== false &&
            (group.filter?.({ item, input }) ?? true) &&
            matchesInput(item.value, input, item.showBasedOnInput) &&
            matchesInput(item.value, input, group.showBasedOnInput),
    )
}

function matchesInput(value: string, input: string, match: InputMatch): boolean {
    return !match || value.toLowerCase()[match](input.toLowerCase())
}
