interface OfPlugin {
    extensionId: string
}

export const idOrder = new Intl.Collator(undefined, { numeric: true })

/** A list to which every plugin contributes: what this one has in it is exchanged, and the plugins keep their order. */
export function exchangeShare<Item extends OfPlugin>(items: Item[], extensionId: string, share: Item[]): Item[] {
    return [...withoutShare(items, extensionId), ...share].sort((a, b) => idOrder.compare(a.extensionId, b.extensionId))
}

export function withoutShare<Item extends OfPlugin>(items: Item[], extensionId: string | null | undefined): Item[] {
    return items.filter((item) => item.extensionId !== extensionId)
}
