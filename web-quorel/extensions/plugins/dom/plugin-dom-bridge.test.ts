import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import type { PluginDOMElement } from "@/core/records/plugin-dom"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { DOM_EVENT_READERS } from "../events/dom-events"
import { PluginDOMBridge } from "./plugin-dom-bridge"

// The real sanitizer doesn't work in the test environment.
vi.mock("@/ui/foundation/sanitize-markup", () => ({
    createSafeElement: (tagName: string) => document.createElement(tagName),
    isAllowedAttribute: () => true,
    isAllowedProperty: () => true,
    sanitizeMarkup: (markup: string) => {
        const template = document.createElement("template")
        template.innerHTML = markup
        return [...template.content.childNodes]
    },
}))

type SentEvent = [type: string, payload: { [name: string]: unknown }]

function start(extensionId = "mypl") {
    const sentEvents: SentEvent[] = []
    const bridge = new PluginDOMBridge(extensionId, (type, payload) => sentEvents.push([type, { ...payload }]))
    onTestFinished(() => bridge.dispose())
    const manipulate = (elementId: string, action: string, params: object = {}) =>
        bridge.manipulate(DOM_EVENT_READERS["dom:manipulate"]({ elementId, action, params, requestId: "outer" }))
    const act = (...change: Parameters<typeof manipulate>) => {
        manipulate(...change)
        return sentEvents.pop()?.[1].result
    }
    const last = () => sentEvents.pop()?.[1] ?? {}
    /**
     * Waits until changes are reported, and returns the element ids that observers have received since the last call.
     */
    const seen = async () => {
        await new Promise((resolve) => setTimeout(resolve))
        return sentEvents
            .splice(0)
            .map(([, { observerId, elements }]) => [observerId, (elements as PluginDOMElement[]).map(({ id }) => id)])
    }
    return { bridge, sentEvents, last, manipulate, act, seen }
}

const addCard = (id: string) => {
    const card = document.createElement("article")
    card.id = id
    document.body.append(card)
    return card
}

beforeEach(() => {
    document.body.innerHTML = ""
    // Treat the page as always idle.
    vi.stubGlobal("requestIdleCallback", queueMicrotask)
    vi.stubGlobal("cancelIdleCallback", () => {})
})

test("descriptions of elements and their markup contain ids that the plugin can use", () => {
    const { bridge, last } = start()
    document.body.innerHTML = `<article data-media-id="7"><p>a</p></article><article id="known"></article>`
    const query = { selector: "article", requestId: "1", withInnerHTML: true, identifyChildren: true }
    bridge.query(query)
    const records = last().elements
    const [first, second] = records as [PluginDOMElement, PluginDOMElement]
    expect(first).toEqual({
        id: expect.stringMatching(/^pe-mypl-\w+$/),
        tagName: "article",
        attributes: { id: first.id, "data-media-id": "7", "data-mediaId": "7" },
        innerHTML: expect.stringMatching(/^<p id="pe-mypl-\w+">a<\/p>$/),
        children: [],
    })
    expect(second.id).toBe("known")
    bridge.query(query)
    expect(last().elements).toEqual(records)
    bridge.queryOne({ selector: "video", requestId: "2" })
    expect(last()).toEqual({ requestId: "2", element: null })
})

test("reports added and changed elements to an observer until it stops", async () => {
    const { bridge, seen } = start()
    bridge.observe({ selector: "article", observerId: "cards" })
    expect(await seen()).toEqual([])

    const holder = document.createElement("section")
    holder.append(addCard("a"), addCard("b"))
    document.body.append(holder)
    expect(await seen()).toEqual([["cards", ["a", "b"]]])
    document.getElementById("b")?.setAttribute("title", "b")
    expect(await seen()).toEqual([["cards", ["b"]]])
    document.body.append(document.createElement("p"))
    document.getElementById("a")?.remove()
    expect(await seen()).toEqual([])

    // The client shows another anime in the same card, which had no id until the plugin saw it.
    const card = document.createElement("article")
    document.body.append(card)
    const [[, [id]]] = (await seen()) as [[string, [string]]]
    expect(await seen()).toEqual([])
    card.title = "Another anime"
    expect(await seen()).toEqual([["cards", [id]]])
    card.id = "c"
    expect(await seen()).toEqual([["cards", [id]]])
    const text = card.appendChild(document.createTextNode("Episode 1"))
    expect(await seen()).toEqual([])
    text.data = "Episode 2"
    expect(await seen()).toEqual([["cards", [id]]])

    bridge.observe({ selector: "p", observerId: "cards" })
    expect(await seen()).toHaveLength(1)
    expect(() => bridge.observe({ selector: "p[", observerId: "cards" })).toThrow()
    bridge.stopObserve("cards")
    document.body.append(document.createElement("p"))
    expect(await seen()).toEqual([])
})

test("reports all changes together once the page is idle", async () => {
    const idle = vi.fn<(report: () => void) => void>()
    vi.stubGlobal("requestIdleCallback", idle)
    const { bridge, seen } = start()
    const cards = [addCard("a"), addCard("b")]
    expect(await seen()).toEqual([])
    bridge.observe({ selector: "article", observerId: "cards" })
    expect(await seen()).toEqual([["cards", ["a", "b"]]])
    for (const card of cards) {
        card.title = "Another anime"
        expect(await seen()).toEqual([])
    }
    idle.mock.lastCall?.[0]()
    expect(await seen()).toEqual([["cards", ["a", "b"]]])
})

test("reports elements whenever they scroll into view, until the observer stops", async () => {
    const scroll = mockIntersectionObserver()
    const { bridge, seen } = start()
    addCard("a")
    expect(await seen()).toEqual([])
    bridge.observeInView({ selector: "article", observerId: "cards", margin: "0px" })
    scroll(false)
    expect(await seen()).toEqual([])
    scroll(true)
    expect(await seen()).toEqual([["cards", ["a"]]])
    bridge.stopObserve("cards")
    scroll(true)
    expect(await seen()).toEqual([])
})

const SHELF = `<section id="shelf">
    <article id="a" class="wide" title="Cloth" data-media-id="7" style="margin-top: 1px;"><b id="b">Linen</b></article>
</section><i id="c"></i>`

test.each([
    ["getAttribute", { name: "title" }, "Cloth"],
    ["getAttributes", {}, { id: "a", class: "wide", title: "Cloth", "data-media-id": "7", style: "margin-top: 1px;" }],
    ["hasAttribute", { name: "title" }, true],
    ["hasAttribute", { name: "lang" }, false],
    ["getText", {}, "Linen"],
    ["getProperty", { name: "childElementCount" }, 1],
    ["hasClass", { className: "wide" }, true],
    ["hasClass", { className: "long" }, false],
    ["getStyle", { property: "marginTop" }, "1px"],
    ["getStyle", {}, { "margin-top": "1px" }],
    ["hasStyle", { property: "marginTop" }, true],
    ["hasStyle", { property: "color" }, false],
    ["getComputedStyle", { property: "marginTop" }, "1px"],
    ["getParent", {}, expect.objectContaining({ id: "shelf" })],
    ["getChildren", {}, [expect.objectContaining({ id: "b" })]],
    ["getDataAttribute", { key: "mediaId" }, "7"],
    ["getDataAttributes", {}, { mediaId: "7" }],
    ["hasDataAttribute", { key: "mediaId" }, true],
    ["hasDataAttribute", { key: "title" }, false],
])("returns the result of %s with %j", (action, params, result) => {
    document.body.innerHTML = SHELF
    expect(start().act("a", action, params)).toEqual(result)
})

test.each([
    ["append", { childId: "c" }, "#a > #b + #c"],
    ["appendChild", { childId: "c" }, "#a > #b + #c"],
    ["before", { siblingId: "c" }, "#c + #a"],
    ["after", { siblingId: "c" }, "#a + #c"],
    ["removeChild", { childId: "b" }, "#a:not(:has(#b))"],
    ["remove", {}, "#shelf:not(:has(#a))"],
    ["setAttribute", { name: "title", value: 3 }, "#a[title='3']"],
    ["removeAttribute", { name: "title" }, "#a:not([title])"],
    ["setDataAttribute", { key: "mediaId", value: 8 }, "#a[data-media-id='8']"],
    ["removeDataAttribute", { key: "mediaId" }, "#a:not([data-media-id])"],
    ["setProperty", { name: "hidden", value: true }, "#a[hidden]"],
    ["addClass", { classNames: ["long", "red"] }, "#a.wide.long.red"],
    ["removeClass", { classNames: ["wide"] }, "#a:not(.wide)"],
    ["setStyle", { property: "marginTop", value: "2px" }, "#a[style*='margin-top: 2px']"],
    ["removeStyle", { property: "marginTop" }, "#a:not([style*=margin])"],
    ["setOuterHTML", { html: "<hr>" }, "#shelf > hr:only-child"],
])("after the action %s with %j, the page contains %s", (action, params, selector) => {
    document.body.innerHTML = SHELF
    expect(document.querySelector(selector)).toBeNull()
    start().act("a", action, params)
    expect(document.querySelector(selector)).not.toBeNull()
})

test("keeps an element's original values in `data-original` until the plugin ends", () => {
    const { bridge, act } = start()
    const card = addCard("a")
    card.textContent = "old"
    const before = card.outerHTML
    expect(act("a", "setAttribute", { name: "title", value: "1" })).toBe(true)
    expect(act("a", "setAttribute", { name: "title", value: "2" })).toBe(true)
    expect(act("a", "setText", { text: "new" })).toBeNull()
    act("a", "setStyle", { property: "backgroundColor", value: "red" })
    act("a", "setProperty", { name: "lang", value: "ja" })
    act("a", "setDataAttribute", { key: "mediaId", value: "7" })
    expect(JSON.parse(String(act("a", "getDataAttribute", { key: "original" })))).toEqual({
        attribute: { title: null },
        text: { textContent: "old" },
        style: { backgroundColor: "" },
        property: { lang: "" },
        dataset: {},
    })
    bridge.dispose()
    expect(card.outerHTML).toBe(before)
})

test("a plugin neither records nor changes the style with which an open dialog disables the page", () => {
    const { bridge, act } = start()
    const { body } = document
    onTestFinished(() => body.removeAttribute("style"))
    body.id = "body"
    body.style.cssText = "color: gray; pointer-events: none"
    act("body", "setStyle", { property: "pointer-events", value: "auto" })
    act("body", "setCssText", { cssText: "color: red" })
    act("body", "setAttribute", { name: "style", value: "color: green" })
    expect(body.style.pointerEvents).toBe("none")
    expect(JSON.parse(body.dataset.original ?? "")).toEqual({
        style: { cssText: "color: gray;" },
        attribute: { style: "color: red;" },
    })

    // The dialog closes.
    body.style.pointerEvents = ""
    act("body", "setCssText", { cssText: "color: gray; pointer-events: none" })
    expect(body.style.pointerEvents).toBe("")
    bridge.dispose()
    expect(body.getAttribute("style")).toBe("color: gray;")
})

test("a plugin can't access a field for secrets or receive its key presses", () => {
    const { bridge, sentEvents, last, act } = start()
    addCard("a").innerHTML = `<input id="name"><input id="key" data-rr-is-password>`
    bridge.query({ selector: "#a > *", requestId: "1" })
    expect(last().elements).toMatchObject([{ id: "name" }])
    expect(act("a", "getChildren")).toMatchObject([{ id: "name" }])
    expect(act("key", "getProperty", { name: "value" })).toBeUndefined()

    act("a", "addEventListener", { listenerId: "l", event: "keydown" })
    for (const id of ["key", "name"])
        document.getElementById(id)?.dispatchEvent(new KeyboardEvent("keydown", { key: id, bubbles: true }))
    expect(sentEvents).toMatchObject([["dom:event-triggered", { event: { key: "name" } }]])
})

test("a plugin can't replace an element's prototype", () => {
    const { act } = start()
    const card = addCard("a")
    expect(() => act("a", "setProperty", { name: "__proto__", value: { attributes: [] } })).toThrow()
    expect(card).toBeInstanceOf(HTMLElement)
})

test("a plugin can't change the URL of a <webview> element", () => {
    const { act } = start()
    addCard("a").innerHTML = `<webview id="view" src="https://a.example/"></webview>`
    expect(() => act("view", "setProperty", { name: "src", value: "https://b.example/" })).toThrow()
})

test("the result is undefined for a missing element, and null for a change without a result", () => {
    const log = vi.spyOn(console, "warn").mockReturnValue()
    const { sentEvents, manipulate, act } = start()
    addCard("a").innerHTML = `<p id="p"><i id="i"></i></p>`
    expect(act("nowhere", "getText")).toBeUndefined()
    expect(act("a", "getDataAttribute", { key: "nothing" })).toBeUndefined()
    expect(act("a", "removeChild", { childId: "i" })).toBeNull()
    expect(document.getElementById("i")).not.toBeNull()
    expect(act("a", "dance")).toBeNull()
    expect(log).toHaveBeenCalledExactlyOnceWith("Unknown DOM action: dance")
    log.mockRestore()

    addCard("b").innerHTML = `<i id="other"></i>`
    manipulate("b", "query", { selector: "i", requestId: 7 })
    manipulate("b", "queryOne", { selector: "i", requestId: 8 })
    expect(sentEvents).toMatchObject([
        ["dom:query-result", { requestId: 7, elements: [{ id: "other" }] }],
        ["dom:query-one-result", { requestId: 8, element: { id: "other" } }],
    ])
})

test("removes a plugin's listeners, elements and markup when the plugin ends", () => {
    const { bridge, sentEvents, last, act } = start()
    const card = addCard("a")
    bridge.create({ tagName: "div", requestId: "1" })
    const { id } = last().element as PluginDOMElement
    expect(document.getElementById(id)?.parentElement?.style.display).toBe("none")
    act("a", "append", { childId: id })
    addCard("b")
    act("b", "setInnerHTML", { html: `Fish <b>and</b> <i id="chips">chips</i>` })
    act("a", "append", { childId: "chips" })
    act("chips", "setAttribute", { name: "id", value: "salt" })
    for (const event of ["keydown", "click"]) act("a", "addEventListener", { listenerId: "l", event })
    const click = { clientX: 5, clientY: 7, altKey: true, ctrlKey: false }
    card.dispatchEvent(new KeyboardEvent("keydown"))
    card.dispatchEvent(new MouseEvent("click", click))
    expect(sentEvents.splice(0)).toMatchObject([
        ["dom:event-triggered", { elementId: "a", eventType: "click", event: { type: "click", button: 0, ...click } }],
    ])
    act("a", "removeEventListener", { listenerId: "l" })
    card.click()
    expect(sentEvents).toEqual([])
    act("a", "addEventListener", { listenerId: "l", event: "click" })

    bridge.dispose()
    card.click()
    expect(sentEvents).toEqual([])
    expect(document.body.innerHTML).toBe(`<article id="a"></article><article id="b"></article>`)
})
