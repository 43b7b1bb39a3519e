interface OfPlugin {
    extensionId: string
}

export const idOrder = new Intl.Collator(undefined, { numeric: true })

/** Replaces one plugin's items in a list to which all plugins contribute. The list stays sorted by plugin. */
export function exchangeShare<Item extends OfPlugin>(items: Item[], extensionId: string, share: Item[]): Item[] {
    return [...withoutShare(items, extensionId), ...share].sort((a, b) => idOrder.compare(a.extensionId, b.extensionId))
}

export function withoutShare<Item extends OfPlugin>(items: Item[], extensionId: string | null | undefined): Item[] {
    return items.filter((item) => item.extensionId !== extensionId)
}
