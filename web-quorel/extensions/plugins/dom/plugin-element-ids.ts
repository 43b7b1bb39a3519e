let nextNumber = 0

export function generatePluginElementId(extensionId: string): string {
    return `pe-${extensionId.slice(0, 4)}-${(nextNumber++).toString(36)}`
}

/** Generated ids of elements that had no id when a plugin accessed them. */
export const assignedElementIds = new WeakMap<Element, string>()

/**
 * The ids that one plugin uses for elements. An element keeps its first id, even if its `id` attribute changes later.
 */
export class PluginElementIds {
    private ids = new WeakMap<Element, string>()

    constructor(private readonly extensionId: string) {}

    getOrAssignElementId(element: Element): string {
        const known = this.ids.get(element) ?? element.id
        const id = known || generatePluginElementId(this.extensionId)
        if (!known) {
            assignedElementIds.set(element, id)
            element.id = id
        }
        this.ids.set(element, id)
        return id
    }

    clear(): void {
        this.ids = new WeakMap()
    }
}
