import { runWhenIdle } from "@/core/browser/run-when-idle"
import type { PluginDefinedId } from "@/core/records/plugin-defined-id"
import type { PluginDOMElement, PluginDOMObservation, PluginDOMRecordOptions } from "@/core/records/plugin-dom"
import { assignedElementIds } from "./plugin-element-ids"

interface ElementObserver {
    selector: string
    options: PluginDOMRecordOptions
    reportedIds: Set<string>
    inViewWatch?: IntersectionObserver
}

interface ObservedPage {
    findAll: (selector: string) => Element[]
    getOrAssignElementId: (element: Element) => string
    record: (elements: Element[], options: PluginDOMRecordOptions) => PluginDOMElement[]
    report: (observerId: PluginDefinedId, elements: PluginDOMElement[]) => void
}

const VISIBLE_SHARE = 0.1
/** Longest delay in ms before changes are reported to plugins, in case the page is never idle. */
const LONGEST_WAIT = 200

/** Reports the elements that match a plugin's selectors, including elements that are added or changed later. */
export class ElementObservers {
    private readonly observers = new Map<PluginDefinedId, ElementObserver>()
    private readonly pageObserver = new MutationObserver((changes) => this.collectChanges(changes))
    private changes: MutationRecord[] = []
    private cancelReport: (() => void) | undefined

    constructor(private readonly page: ObservedPage) {
        this.pageObserver.observe(document.body, {
            subtree: true,
            childList: true,
            attributes: true,
            characterData: true,
        })
    }

    observe({ observerId, selector, ...options }: PluginDOMObservation): void {
        const elements = this.page.findAll(selector)
        const observer = { selector, options, reportedIds: new Set<string>() }
        this.stop(observerId)
        this.observers.set(observerId, observer)
        this.report(observerId, observer, elements)
    }

    observeInView({ observerId, selector, margin, ...options }: PluginDOMObservation & { margin: string }): void {
        const elements = this.page.findAll(selector)
        const inViewWatch = new IntersectionObserver(
            (entries) => {
                const shown = entries.filter(({ isIntersecting }) => isIntersecting)
                this.report(
                    observerId,
                    observer,
                    shown.map(({ target }) => target),
                )
            },
            { rootMargin: margin, threshold: VISIBLE_SHARE },
        )
        const observer = { selector, options, reportedIds: new Set<string>(), inViewWatch }
        this.stop(observerId)
        this.observers.set(observerId, observer)
        for (const element of elements) {
            this.page.getOrAssignElementId(element)
            inViewWatch.observe(element)
        }
    }

    stop(observerId: PluginDefinedId): void {
        this.observers.get(observerId)?.inViewWatch?.disconnect()
        this.observers.delete(observerId)
    }

    dispose(): void {
        this.pageObserver.disconnect()
        this.cancelReport?.()
        for (const observerId of [...this.observers.keys()]) this.stop(observerId)
    }

    private report(observerId: PluginDefinedId, { options, reportedIds }: ElementObserver, elements: Element[]): void {
        if (elements.length === 0) return
        const records = this.page.record(elements, options)
        for (const { id } of records) reportedIds.add(id)
        this.page.report(observerId, records)
    }

    /**
     * Reports changes when the page is idle, or after `LONGEST_WAIT`. While the user scrolls, the page changes in every
     * frame, so reporting each change immediately would slow down scrolling.
     */
    private collectChanges(changes: MutationRecord[]): void {
        if (this.observers.size === 0) return
        this.changes.push(...changes)
        this.cancelReport ??= runWhenIdle(() => this.reportChanges(), LONGEST_WAIT)
    }

    private reportChanges(): void {
        this.cancelReport = undefined
        const changed = listChanged(this.changes.splice(0))
        for (const [observerId, observer] of this.observers) {
            const again: Element[] = []
            const unseen: Element[] = []
            for (const element of this.page.findAll(observer.selector)) {
                if (changed.has(element)) again.push(element)
                else if (!observer.reportedIds.has(this.page.getOrAssignElementId(element))) unseen.push(element)
            }
            this.report(observerId, observer, [...again, ...unseen])
        }
    }
}

/** Returns added elements with their descendants, and elements whose attributes or text nodes have changed. */
function listChanged(changes: MutationRecord[]): Set<Element> {
    const changed = new Set<Element>()
    for (const { type, target, attributeName, addedNodes } of changes) {
        if (type === "childList") {
            for (const node of addedNodes) {
                if (!(node instanceof Element) || changed.has(node)) continue
                changed.add(node)
                for (const child of node.querySelectorAll("*")) changed.add(child)
            }
        } else if (type === "characterData") {
            if (target.parentElement) changed.add(target.parentElement)
        } else if (attributeName !== "id" || !isAssignedId(target as Element)) changed.add(target as Element)
    }
    return changed
}

function isAssignedId(element: Element): boolean {
    const assigned = assignedElementIds.get(element)
    if (assigned === undefined) return false
    if (assigned === element.id) return true
    assignedElementIds.delete(element)
    return false
}
