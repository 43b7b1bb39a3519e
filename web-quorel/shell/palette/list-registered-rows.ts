import { toComparable } from "@/core/browser/comparable-text"
import type { TovCommandContextValue, TovCommandInjectable, TovCommandItem } from "@/core/state/tov-command-injectables"

type InputMatch = TovCommandItem["showBasedOnInput"]

/** Returns the rows that other features have added to the palette and that match the input, grouped by heading. */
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
            (matchesInput(item.value, input, "startsWith") ||
                ((group.filter?.({ item, input }) ?? true) &&
                    matchesInput(item.value, input, item.showBasedOnInput) &&
                    matchesInput(item.value, input, group.showBasedOnInput))),
    )
}

/**
 * Returns the row whose number equals the input, or whose text contains the input as whole words. "episode 2" doesn't
 * match "Episode 20".
 */
export function findBestRow(items: TovCommandItem[], input: string): TovCommandItem | undefined {
    const typed = toWords(input)
    if (typed === toWords("")) return undefined
    return (
        items.find(({ number }) => number !== undefined && toWords(number) === typed) ??
        items.find(({ value }) => toWords(value).includes(typed))
    )
}

/** Surrounds each word with spaces, so that `includes` finds only whole words. */
function toWords(text: string): string {
    return ` ${(toComparable(text).match(/[\p{L}\p{M}\p{N}.]+/gu) ?? []).join(" ")} `
}

function matchesInput(value: string, input: string, match: InputMatch): boolean {
    return !match || toComparable(value)[match](toComparable(input))
}
