import { toComparable } from "@/core/browser/comparable-text"
/** Creates a search function that normalizes each item's texts only once, because they can be megabytes long. */
export function createItemSearch<Item extends object>(getTexts: (item: Item) => string[]) {
    const known = new WeakMap<Item, string>()

    function getText(item: Item): string {
        const text = known.get(item) ?? toComparable(getTexts(item).join("\n"))
        known.set(item, text)
        return text
    }

    return function search(items: Item[], wanted: string): Item[] {
        if (!wanted) return items
        const text = toComparable(wanted)
        return items.filter((item) => getText(item).includes(text))
    }
}
