interface KeyOrder<Key> {
    descending?: boolean
    /** Where items without a key go. "last" by default. */
    missing?: "first" | "last" | "removed"
    compare?: (a: Key, b: Key) => number
}

/**
 * Returns a sorted copy. Reads each item's key only once. Items with equal keys keep their order, or reverse it if
 * `descending`.
 */
export function sortByKey<Item, Key extends number | string>(
    items: Item[],
    readKey: (item: Item) => Key | null | undefined,
    { descending = false, missing = "last", compare = compareKeys }: KeyOrder<Key> = {},
): Item[] {
    const keyed: { item: Item; key: Key }[] = []
    const others: Item[] = []
    for (const item of items) {
        const key = readKey(item)
        if (key === undefined || key === null) others.push(item)
        else keyed.push({ item, key })
    }

    const sorted = keyed.sort((a, b) => compare(a.key, b.key)).map(({ item }) => item)
    if (descending) {
        sorted.reverse()
        others.reverse()
    }
    if (missing === "removed") return sorted
    return missing === "first" ? [...others, ...sorted] : [...sorted, ...others]
}

function compareKeys(a: number | string, b: number | string): number {
    if (a < b) return -1
    return a > b ? 1 : 0
}
