let nextNumber = 0

export function generatePluginElementId(extensionId: string): string {
    return `pe-${extensionId.slice(0, 4)}-${(nextNumber++).toString(36)}`
}

/** The ids that plugins gave to elements of the page, which had none. */
export const assignedElementIds = new WeakMap<Element, string>()

/** What one plugin calls the elements that it has seen. */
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
