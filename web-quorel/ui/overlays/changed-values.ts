/** An attribute, class or inline style that plugins have changed on one of the client's elements. */
interface ChangedValue {
    original: string | undefined
    /** The value in React's props when the first plugin made its change. */
    rendered: unknown
    /** The value that each plugin has set. The most recent one applies. */
    changes: Map<object, string | undefined>
    /**
     * The element's value after a plugin's change was last recorded or reverted. If the value differs now, the client
     * has changed it since, so it isn't reverted.
     */
    expected: string | undefined
}

const changedElements = new WeakMap<Element, Map<string, ChangedValue>>()
const suspendedElements = new WeakSet<Element>()

/**
 * Runs a function with which a plugin changes an element, and records the changes to the element's attributes, classes
 * and inline styles.
 */
export function changeValues<Result>(element: Element, plugin: object, change: () => Result): Result {
    const textsBefore = readAttributes(element)
    const { pointerEvents } = document.body.style
    try {
        return change()
    } finally {
        // Open dialogs use this style to disable the page. If the plugin has changed it, restore it before recording
        // the plugin's changes. Otherwise, reverting these after the dialog has closed would disable the page again.
        if (document.body.style.pointerEvents !== pointerEvents) document.body.style.pointerEvents = pointerEvents
        noteChanges(element, plugin, textsBefore)
    }
}

function noteChanges(element: Element, plugin: object, textsBefore: Map<string, string>): void {
    const texts = readAttributes(element)
    const before = splitAttributes([...textsBefore].filter(([name, text]) => texts.get(name) !== text))
    const after = splitAttributes([...texts].filter(([name, text]) => textsBefore.get(name) !== text))
    for (const name of new Set([...before.keys(), ...after.keys()])) {
        if (before.get(name) !== after.get(name)) note(element, plugin, name, before.get(name), after.get(name))
    }
}

function note(element: Element, plugin: object, name: string, before?: string, after?: string): void {
    const values = changedElements.get(element) ?? new Map<string, ChangedValue>()
    changedElements.set(element, values)
    const rendered = readRendered(element, name)
    let value = values.get(name)
    if (!value || value.expected !== before || value.rendered !== rendered) {
        value = { original: before, rendered, changes: new Map(), expected: before }
        values.set(name, value)
    }
    value.changes.delete(plugin)
    value.changes.set(plugin, after)
    value.expected = after
}

export function hasChangedValues(element: Element): boolean {
    return Boolean(changedElements.get(element)?.size)
}

/**
 * Reverts a plugin's changes to an element. If another plugin has changed the same value, that plugin's value applies.
 */
export function revertPluginChanges(element: Element, plugin: object): void {
    const values = changedElements.get(element)
    if (!values) return
    for (const { changes } of values.values()) changes.delete(plugin)
    settleValues(element, values)
}

/** Temporarily reverts all plugins' changes to an element. The returned function applies them again. */
export function suspendChangedValues(element: Element): () => void {
    const settle = () => settleValues(element, changedElements.get(element) ?? new Map())
    suspendedElements.add(element)
    settle()
    return () => {
        suspendedElements.delete(element)
        settle()
    }
}

function settleValues(element: Element, values: Map<string, ChangedValue>): void {
    const found = splitAttributes([...readAttributes(element)])
    for (const [name, value] of values) {
        if (found.get(name) !== value.expected || readRendered(element, name) !== value.rendered) {
            values.delete(name)
            continue
        }
        const changes = suspendedElements.has(element) ? [] : [...value.changes.values()]
        const due = changes.length > 0 ? changes.at(-1) : value.original
        if (due !== value.expected) writeValue(element, name, due)
        value.expected = due
        if (value.changes.size === 0) values.delete(name)
    }
    for (const name of ["class", "style"]) if (element.getAttribute(name) === "") element.removeAttribute(name)
}

function readAttributes(element: Element): Map<string, string> {
    return new Map(element.getAttributeNames().map((name) => [name, element.getAttribute(name) ?? ""]))
}

/**
 * Splits attributes into separately tracked values. Each class and each inline style has its own key, such as
 * "class/hidden" or "style/color".
 */
function splitAttributes(attributes: [name: string, text: string][]): Map<string, string> {
    return new Map(
        attributes.flatMap(([name, text]): [string, string][] => {
            if (name === "class") return Array.from(text.match(/\S+/g) ?? [], (each) => [`class/${each}`, ""])
            if (name !== "style") return [[`attribute/${name}`, text]]
            const { style } = document.createElement("div")
            style.cssText = text
            return Array.from(style, (property) => [
                `style/${property}`,
                `${style.getPropertyPriority(property)}/${style.getPropertyValue(property)}`,
            ])
        }),
    )
}

function writeValue(element: Element, name: string, value: string | undefined): void {
    const [kind, part] = splitAtSlash(name)
    if (kind === "class") element.classList.toggle(part, value !== undefined)
    else if (kind === "style") {
        const [priority, text] = splitAtSlash(value ?? "/")
        ;(element as HTMLElement).style.setProperty(part, text, priority)
    } else if (value === undefined) element.removeAttribute(part)
    else element.setAttribute(part, value)
}

function splitAtSlash(text: string): [string, string] {
    const index = text.indexOf("/")
    return [text.slice(0, index), text.slice(index + 1)]
}

/**
 * Returns the value in the props that React stores in its elements. This reveals changes that aren't visible in the
 * DOM, for example when React enables a button that a plugin had already enabled.
 */
function readRendered(element: Element, name: string): unknown {
    const [kind, part] = splitAtSlash(name)
    const properties = findMember(element, (key) => key.startsWith("__reactProps$")) as { style?: object } | undefined
    if (kind === "class") return findMember(properties, (key) => key === "className")
    // React's props use camel case: "strokeWidth" instead of "stroke-width".
    const plainName = part.replaceAll(/[-:]/g, "")
    const source = kind === "style" ? properties?.style : properties
    return findMember(source, (key) => key === part || key.toLowerCase() === plainName)
}

function findMember(source: object | undefined, isWanted: (key: string) => boolean): unknown {
    const key = source && Object.keys(source).find(isWanted)
    return key && (source as Record<string, unknown>)[key]
}
