import { giveBackValues } from "@/ui/overlays/changed-values"
import { noteOutsideNodes } from "@/ui/overlays/closed-to-plugins"
import { readMarkup } from "./dom-records"

/** Where a node of the client's was, from which a plugin has taken it. */
interface Place {
    node: ChildNode
    mark: Comment
    /** What a plugin has put there instead. */
    substitutes: readonly ChildNode[]
}

/** By the node, and by its substitutes. Nothing else holds them, so that they go with the screen that they were on. */
const places = new WeakMap<Node, Place>()
const markedPlaces = new WeakMap<Node, Place>()

/** Which plugin has brought a node. A mark counts as brought by the last one that has changed what was there. */
const bringers = new WeakMap<Node, object>()

export function isBrought(node: Node): boolean {
    return bringers.has(node)
}

/** For what a plugin is about to put into the page, with all that is inside. */
export function noteBrought(nodes: readonly Node[], plugin: object): void {
    const all = nodes.flatMap((node) => (node instanceof Element ? [node, ...node.querySelectorAll("*")] : node))
    for (const node of all) bringers.set(node, plugin)
    noteOutsideNodes(all)
}

/** To be called before a plugin moves or removes a node. Those that plugins have brought have no place to return to. */
export function markPlace(node: ChildNode, plugin: object): void {
    const { documentElement, head, body } = document
    // All that the page shows inherits their styles.
    if ([documentElement, head, body].includes(node as HTMLElement))
        throw new Error(`The page's own ${node.nodeName} stays in its place`)
    if (isBrought(node)) return
    const { mark } = places.get(node) ?? createPlace(node)
    noteBrought([mark], plugin)
}

function createPlace(node: ChildNode): Place {
    const place = { node, mark: document.createComment(""), substitutes: [] }
    node.before(place.mark)
    places.set(node, place)
    markedPlaces.set(place.mark, place)
    return place
}

export function replaceElement(element: Element, substitutes: readonly ChildNode[], plugin: object): void {
    noteBrought(substitutes, plugin)
    markPlace(element, plugin)
    // The element may itself be a substitute.
    const place = places.get(element)
    if (place) {
        place.substitutes = [...place.substitutes.filter((node) => node !== element), ...substitutes]
        for (const node of substitutes) places.set(node, place)
        noteBrought([place.mark], plugin)
    }
    element.replaceWith(...substitutes)
}

/** React goes on with the nodes that were there, out of sight. */
export function replaceContent(element: Element, content: readonly ChildNode[], plugin: object): void {
    noteBrought(content, plugin)
    if (isBrought(element)) {
        element.replaceChildren(...content)
        return
    }
    // What a plugin writes to undo its change would look the same, but hear no clicks.
    if (toMarkup(listOwnContent(element)) === toMarkup(content)) {
        restoreContent(element)
        return
    }
    for (const node of [...element.childNodes]) {
        if (markedPlaces.has(node)) noteBrought([node], plugin)
        else {
            markPlace(node, plugin)
            node.remove()
        }
    }
    // Where a text stands alone, React would write its own into the same node.
    const mark = document.createComment("")
    noteBrought([mark], plugin)
    element.append(mark, ...content)
}

/** The client's nodes, those out of sight among them. */
function listOwnContent({ childNodes }: Element): Node[] {
    return [...childNodes].flatMap((node) => findTaken(node)?.node ?? (isBrought(node) ? [] : node))
}

function restoreContent({ childNodes }: Element): void {
    for (const node of [...childNodes]) {
        const taken = findTaken(node)
        if (taken) putBack(taken)
        else if (isBrought(node) && !markedPlaces.has(node)) node.remove()
    }
}

/** By its mark, unless the plugin has put the node elsewhere. */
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

/** The page is as if the plugin had never been there. What another one has changed since stays as it is. */
export function giveBackPage(plugin: object): void {
    const nodes = [...listNodes(document)]
    const due = nodes
        .flatMap((node) => markedPlaces.get(node) ?? [])
        .filter(({ node, mark }) => bringers.get(mark) === plugin || isInsideBrought(node, plugin))
    // A field in a form can hide the form's own methods.
    const rubbish = new DocumentFragment()
    for (const node of nodes) if (bringers.get(node) === plugin && !markedPlaces.has(node)) rubbish.append(node)
    for (const place of due) putBack(place)
    for (const node of nodes) if (node instanceof Element) giveBackValues(node, plugin)
}

/** Also what plugins have taken out of the page. Each mark comes before what it stands for. */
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

function isInsideBrought({ parentNode }: Node, plugin: object): boolean {
    return parentNode !== null && (bringers.get(parentNode) === plugin || isInsideBrought(parentNode, plugin))
}

function putBack({ node, mark }: Place): void {
    places.delete(node)
    markedPlaces.delete(mark)
    // Plugins may turn the page inside out.
    if (!node.contains(mark)) mark.replaceWith(node)
}

function clearPlace(node: Node): void {
    const place = places.get(node)
    if (place?.node !== node) return
    places.delete(node)
    markedPlaces.delete(place.mark)
    for (const standing of [place.mark, ...place.substitutes]) standing.remove()
}

/** What was taken from there goes, too. Its places stay noted: React may still use some of what a plugin had moved there. */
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
