/** Finds records by their texts, which it puts into lower case once: they can be megabytes long. */
export function createItemSearch<Item extends object>(getTexts: (item: Item) => string[]) {
    const known = new WeakMap<Item, string>()

    function getText(item: Item): string {
        const text = known.get(item) ?? getTexts(item).join("\n").toLowerCase()
        known.set(item, text)
        return text
    }

    return function search(items: Item[], wanted: string): Item[] {
        if (!wanted) return items
        const text = wanted.toLowerCase()
        return items.filter((item) => getText(item).includes(text))
    }
}
