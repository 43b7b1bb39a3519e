interface OfPlugin {
    extensionId: string
}

export const idOrder = new Intl.Collator(undefined, { numeric: true })

/** Replaces one plugin's items in a list to which all plugins contribute. The list stays sorted by plugin. */
export function replacePluginItems<Item extends OfPlugin>(
    items: Item[],
    extensionId: string,
    newItems: Item[],
): Item[] {
    return [...removePluginItems(items, extensionId), ...newItems].sort((a, b) =>
        idOrder.compare(a.extensionId, b.extensionId),
    )
}

export function removePluginItems<Item extends OfPlugin>(
    items: Item[],
    extensionId: string | null | undefined,
): Item[] {
    return items.filter((item) => item.extensionId !== extensionId)
}
