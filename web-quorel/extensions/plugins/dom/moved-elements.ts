import { revertPluginChanges } from "@/ui/overlays/changed-values"
import { markPluginNodes } from "@/ui/overlays/closed-to-plugins"
import { readMarkup } from "./dom-records"

/** The original position of a node that a plugin has moved or removed. A comment node marks the position. */
interface Place {
    node: ChildNode
    mark: Comment
    /** Nodes that a plugin has inserted in place of `node`. */
    substitutes: readonly ChildNode[]
}

/**
 * `places` is keyed by the node and by each substitute, `markedPlaces` by the mark. The maps are weak, so that places
 * are released with their nodes.
 */
const places = new WeakMap<Node, Place>()
const markedPlaces = new WeakMap<Node, Place>()

/** The plugin that added each node. For a mark, this is the last plugin that changed the content at its position. */
const pluginByNode = new WeakMap<Node, object>()

export function isPluginNode(node: Node): boolean {
    return pluginByNode.has(node)
}

/** Records which plugin adds the nodes and the elements inside them. */
export function recordPluginNodes(nodes: readonly Node[], plugin: object): void {
    const all = nodes.flatMap((node) => (node instanceof Element ? [node, ...node.querySelectorAll("*")] : node))
    for (const node of all) pluginByNode.set(node, plugin)
    markPluginNodes(all)
}

/**
 * Marks the position of a node. Call this before a plugin moves or removes the node. Nodes that plugins have added
 * aren't marked, because they are never put back.
 */
export function markPlace(node: ChildNode, plugin: object): void {
    const { documentElement, head, body } = document
    // Plugins can't move these elements. Otherwise, a plugin could put `body` into a hidden element, which would also
    // hide permission dialogs.
    if ([documentElement, head, body].includes(node as HTMLElement))
        throw new Error(`Plugins can't move or remove ${node.nodeName}`)
    if (isPluginNode(node)) return
    const { mark } = places.get(node) ?? createPlace(node)
    recordPluginNodes([mark], plugin)
}

function createPlace(node: ChildNode): Place {
    const place = { node, mark: document.createComment(""), substitutes: [] }
    node.before(place.mark)
    places.set(node, place)
    markedPlaces.set(place.mark, place)
    return place
}

export function replaceElement(element: Element, substitutes: readonly ChildNode[], plugin: object): void {
    recordPluginNodes(substitutes, plugin)
    markPlace(element, plugin)
    // If the element is itself a substitute, this is the place of the node that it replaced.
    const place = places.get(element)
    if (place) {
        place.substitutes = [...place.substitutes.filter((node) => node !== element), ...substitutes]
        for (const node of substitutes) places.set(node, place)
        recordPluginNodes([place.mark], plugin)
    }
    element.replaceWith(...substitutes)
}

/**
 * Replaces an element's content. The previous nodes are kept outside the page, because React continues to update them.
 */
export function replaceContent(element: Element, content: readonly ChildNode[], plugin: object): void {
    recordPluginNodes(content, plugin)
    if (isPluginNode(element)) {
        element.replaceChildren(...content)
        return
    }
    // If the plugin writes back the original markup, restore the original nodes, because new ones wouldn't react to
    // clicks.
    if (toMarkup(listOwnContent(element)) === toMarkup(content)) {
        restoreContent(element)
        return
    }
    for (const node of [...element.childNodes]) {
        if (markedPlaces.has(node)) recordPluginNodes([node], plugin)
        else {
            markPlace(node, plugin)
            node.remove()
        }
    }
    // If the plugin's text were the only node, React would write its own text into that node. The mark prevents this.
    const mark = document.createComment("")
    recordPluginNodes([mark], plugin)
    element.append(mark, ...content)
}

/** Returns the client's nodes in an element, including those that plugins have removed from the page. */
function listOwnContent({ childNodes }: Element): Node[] {
    return [...childNodes].flatMap((node) => findTaken(node)?.node ?? (isPluginNode(node) ? [] : node))
}

function restoreContent({ childNodes }: Element): void {
    for (const node of [...childNodes]) {
        const taken = findTaken(node)
        if (taken) putBack(taken)
        else if (isPluginNode(node) && !markedPlaces.has(node)) node.remove()
    }
}

/** Returns the place that a mark belongs to, if the place's node is outside the page. */
function findTaken(mark: Node): Place | undefined {
    const place = markedPlaces.get(mark)
    return place?.node.isConnected ? undefined : place
}

function toMarkup(nodes: readonly Node[]): string {
    const parts = nodes.map((node) =>
        node instanceof Element ? readMarkup(node, "outerHTML") : node.textContent?.replaceAll("<", "&lt;"),
    )
    return parts.join("")
}

/** Undoes a plugin's changes, except where another plugin has changed something since. */
export function undoPluginChanges(plugin: object): void {
    const nodes = [...listNodes(document)]
    const due = nodes
        .flatMap((node) => markedPlaces.get(node) ?? [])
        .filter(({ node, mark }) => pluginByNode.get(mark) === plugin || isInsideNodeOf(node, plugin))
    // Don't call `node.remove()`: if the node is a form, a field named "remove" would hide this method.
    const removedNodes = new DocumentFragment()
    for (const node of nodes)
        if (pluginByNode.get(node) === plugin && !markedPlaces.has(node)) removedNodes.append(node)
    for (const place of due) putBack(place)
    for (const node of nodes) if (node instanceof Element) revertPluginChanges(node, plugin)
}

/**
 * Returns `root` and all nodes inside. Nodes that plugins have removed from the page are listed after the comments that
 * mark their positions.
 */
function listNodes(root: Node, found = new Set<Node>()): Set<Node> {
    const walker = document.createTreeWalker(root)
    for (let node: Node | null = root; node; node = walker.nextNode()) {
        if (found.has(node)) continue
        found.add(node)
        const taken = markedPlaces.get(node)?.node
        if (taken && !taken.isConnected) listNodes(taken, found)
    }
    return found
}

function isInsideNodeOf({ parentNode }: Node, plugin: object): boolean {
    return parentNode !== null && (pluginByNode.get(parentNode) === plugin || isInsideNodeOf(parentNode, plugin))
}

function putBack({ node, mark }: Place): void {
    places.delete(node)
    markedPlaces.delete(mark)
    // A plugin may have moved the node's former parent into the node.
    if (!node.contains(mark)) mark.replaceWith(node)
}

function clearPlace(node: Node): void {
    const place = places.get(node)
    if (place?.node !== node) return
    places.delete(node)
    markedPlaces.delete(place.mark)
    for (const each of [place.mark, ...place.substitutes]) each.remove()
}

/**
 * When React removes an element, also removes the nodes that plugins have moved out of it. Their places stay recorded,
 * because React may still use these nodes: a plugin may have moved their parent into the removed element.
 */
function removeNodesOf(removed: Node, seen = new Set<Place>()): void {
    const marks = document.createTreeWalker(removed, NodeFilter.SHOW_COMMENT)
    while (marks.nextNode()) {
        const place = markedPlaces.get(marks.currentNode)
        if (!place || seen.has(place)) continue
        seen.add(place)
        for (const node of [place.node, ...place.substitutes]) node.remove()
        removeNodesOf(place.node, seen)
    }
}

/**
 * Patches DOM methods so that plugins can move and remove elements of the client. Otherwise, React would throw if an
 * element isn't where React has inserted it. When React removes an element, the nodes that plugins have moved out of it
 * are also removed.
 */
export function patchDomForMovedElements(): void {
    const { appendChild, insertBefore, removeChild } = Node.prototype

    Node.prototype.appendChild = function <Added extends Node>(this: Node, node: Added): Added {
        clearPlace(node)
        return appendChild.call(this, node) as Added
    }

    Node.prototype.insertBefore = function <Added extends Node>(this: Node, node: Added, next: Node | null): Added {
        clearPlace(node)
        const successor = next && [places.get(next)?.mark, next].find((each) => each?.parentNode === this)
        return insertBefore.call(this, node, successor ?? null) as Added
    }

    Node.prototype.removeChild = function <Removed extends Node>(this: Node, node: Removed): Removed {
        clearPlace(node)
        if (node.parentNode) removeChild.call(node.parentNode, node)
        removeNodesOf(node)
        return node
    }
}
