/**
 * The elements that plugins have taken from where React put them, with what now stands in each one's place: a mark, and
 * what replaces the element.
 */
const places = new Map<Element, ChildNode[]>()

/** To be called before a plugin moves or removes an element. React looks for none but its own. */
export function markPlace(element: Element): void {
    if (places.has(element) || !element.parentNode || !isMadeByReact(element)) return
    const mark = document.createComment("")
    element.before(mark)
    places.set(element, [mark])
}

export function replaceElement(element: Element, substitutes: readonly ChildNode[]): void {
    markPlace(element)
    places.get(element)?.push(...substitutes)
    // The element may itself be a substitute.
    for (const place of places.values()) {
        const index = place.indexOf(element)
        if (index >= 0) place.splice(index, 1, ...substitutes)
    }
    element.replaceWith(...substitutes)
}

/** What a plugin has brought goes. The client's elements that gave way to it, or are now inside, return to their places. */
export function removeBrought(node: ChildNode): void {
    for (const [element, place] of places) {
        if (!place.includes(node) && !node.contains(element)) continue
        places.delete(element)
        place[0]?.replaceWith(element)
    }
    node.remove()
}

/** React leaves what it knows of an element in the element itself. */
function isMadeByReact(element: Element): boolean {
    return Object.keys(element).some((name) => name.startsWith("__reactFiber$"))
}

function clearPlace(element: Node): void {
    for (const node of places.get(element as Element) ?? []) node.remove()
    places.delete(element as Element)
}

/** An element whose place was in what is gone now has nowhere to return to. */
function removeElementsOf(removed: Node): void {
    for (const [element, place] of places) {
        if (!place.some((node) => removed.contains(node))) continue
        places.delete(element)
        for (const node of [element, ...place]) node.remove()
        removeElementsOf(element)
    }
}

/**
 * React remembers where it put its elements, and gives up the whole screen when one is no longer there to be removed or
 * to insert another one before it. With this, plugins may move and remove them; what they have moved goes with the
 * place that it was taken from.
 */
export function tolerateMovedElements(): void {
    const { appendChild, insertBefore, removeChild } = Node.prototype

    Node.prototype.appendChild = function <Added extends Node>(this: Node, node: Added): Added {
        clearPlace(node)
        return appendChild.call(this, node) as Added
    }

    Node.prototype.insertBefore = function <Added extends Node>(this: Node, node: Added, next: Node | null): Added {
        clearPlace(node)
        const successors = next ? [...(places.get(next as Element) ?? []), next] : []
        const successor = successors.find(({ parentNode }) => parentNode === this)
        return insertBefore.call(this, node, successor ?? null) as Added
    }

    Node.prototype.removeChild = function <Removed extends Node>(this: Node, node: Removed): Removed {
        clearPlace(node)
        if (node.parentNode) removeChild.call(node.parentNode, node)
        removeElementsOf(node)
        return node
    }
}
