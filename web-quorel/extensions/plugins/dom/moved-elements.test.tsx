import { render } from "@testing-library/react"
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { DOM_EVENT_READERS } from "../events/dom-events"
import { patchDomForMovedElements } from "./moved-elements"
import { PluginDOMBridge } from "./plugin-dom-bridge"

// The real sanitizer doesn't work in the test environment.
vi.mock("@/ui/foundation/sanitize-markup", () => ({
    isAllowedAttribute: () => true,
    isAllowedProperty: () => true,
    sanitizeMarkup: (markup: string) => {
        const template = document.createElement("template")
        template.innerHTML = markup
        return [...template.content.childNodes]
    },
}))

const pickMethods = ({ appendChild, insertBefore, removeChild }: Node) => ({ appendChild, insertBefore, removeChild })
const strict = pickMethods(Node.prototype)
patchDomForMovedElements()
const tolerant = pickMethods(Node.prototype)

// In the test environment, these methods call `appendChild`, `insertBefore` or `removeChild`, which are patched.
// Browsers don't do this, so restore the original methods during each call.
for (const prototype of [Element.prototype, CharacterData.prototype] as unknown as Record<string, () => unknown>[]) {
    for (const name of ["after", "append", "before", "remove", "replaceChildren", "replaceWith"]) {
        const method = prototype[name]
        prototype[name] = function (this: unknown, ...nodes: []) {
            Object.assign(Node.prototype, strict)
            method?.apply(this, nodes)
            Object.assign(Node.prototype, tolerant)
        }
    }
}

beforeEach(() => vi.spyOn(console, "warn").mockReturnValue())

function Shelf({ isSorted }: { isSorted: boolean }) {
    return (
        <section id="shelf" className={isSorted ? "wide" : "wide dusty"} inert={!isSorted}>
            <h2 id="title">{isSorted ? "Sorted" : "A heap"}</h2>
            <p id="count" style={{ color: "gray", display: isSorted ? undefined : "none" }}>
                {isSorted ? 3 : 2} books
            </p>
            {isSorted && <hr />}
            <a id="link" title="Lists" href="/lists">
                <svg id="icon" />
                {isSorted ? <b>My lists</b> : "My lists"}
            </a>
            {!isSorted && <i id="dust" />}
            <small id="note">{isSorted && "No dust"}</small>
        </section>
    )
}

function start(extensionId: string) {
    const bridge = new PluginDOMBridge(extensionId, () => {})
    onTestFinished(() => bridge.dispose())
    return {
        end: () => bridge.dispose(),
        act: (elementId: string, action: string, params: object = {}) =>
            bridge.manipulate(DOM_EVENT_READERS["dom:manipulate"]({ elementId, action, params, requestId: "1" })),
    }
}

type Change = [elementId: string, action: string, params?: object]

test.each<[string, ...Change[]]>([
    ["text", ["title", "setText", { text: "A heap ★" }]],
    ["empty text", ["title", "setText", { text: "" }]],
    ["text in an empty element", ["note", "setText", { text: "★" }]],
    ["text in place of several text nodes", ["count", "setProperty", { name: "textContent", value: "★" }]],
    ["text with line breaks", ["link", "setProperty", { name: "innerText", value: "My\nlists" }]],
    [
        "markup, changed twice",
        ["link", "setInnerHTML", { html: "<b>★</b>" }],
        ["link", "setInnerHTML", { html: "★ ★" }],
    ],
    [
        "the markup of the whole component",
        ["shelf", "setProperty", { name: "innerHTML", value: "<h2 id='title'>★</h2>" }],
    ],
    [
        "a replaced element",
        ["dust", "setOuterHTML", { html: "<i id='star'>★</i>" }],
        ["star", "setOuterHTML", { html: "★" }],
    ],
    ["moved elements", ["title", "before", { siblingId: "link" }], ["link", "append", { childId: "count" }]],
    [
        "a wrapped element",
        ["note", "setInnerHTML", { html: "<div id='frame'></div>" }],
        ["frame", "append", { childId: "title" }],
    ],
    [
        "an element that was moved into one that React removes",
        ["link", "setText", { text: "★" }],
        ["dust", "append", { childId: "link" }],
    ],
    ["removed elements", ["icon", "remove"], ["shelf", "removeChild", { childId: "dust" }], ["link", "remove"]],
    [
        "attributes",
        ["link", "setAttribute", { name: "title", value: "★" }],
        ["link", "removeAttribute", { name: "href" }],
    ],
    ["an attribute that React also removes", ["shelf", "removeAttribute", { name: "inert" }]],
    ["a data attribute", ["link", "setDataAttribute", { key: "star", value: "★" }]],
    ["classes", ["shelf", "removeClass", { classNames: ["dusty"] }], ["title", "addClass", { classNames: ["star"] }]],
    ["a style", ["count", "setStyle", { property: "color", value: "red" }]],
    ["a style that React also removes", ["count", "removeStyle", { property: "display" }]],
    [
        "the whole style attribute",
        ["count", "setCssText", { cssText: "margin: 0" }],
        ["title", "setCssText", { cssText: "top: 0" }],
    ],
])("after a plugin ends, the page looks as if the plugin had never changed it: %s", (_, ...changes) => {
    const { container, rerender } = render(<Shelf isSorted={false} />)
    const before = container.innerHTML
    for (const isSortedMeanwhile of [false, true]) {
        const plugin = start("star")
        for (const change of changes) plugin.act(...change)
        expect(container.innerHTML).not.toBe(before)
        if (isSortedMeanwhile) rerender(<Shelf isSorted />)
        plugin.end()
        if (!isSortedMeanwhile) expect(container.innerHTML).toBe(before)
    }
    const now = container.innerHTML
    document.body.innerHTML = ""
    expect(now).toBe(render(<Shelf isSorted />).container.innerHTML)
})

test("elements that the client removes disappear, even after a plugin has moved or replaced them", () => {
    const page = (isOpen: boolean) => (
        <main>
            <div id="elsewhere" />
            {isOpen && <p id="moved" />}
            {isOpen && <p id="replaced" />}
            {isOpen && (
                <section>
                    <p id="moved-out" />
                </section>
            )}
        </main>
    )
    const { container, rerender } = render(page(true))
    const plugin = start("star")
    plugin.act("elsewhere", "append", { childId: "moved" })
    plugin.act("replaced", "setOuterHTML", { html: "<b>★</b>" })
    plugin.act("elsewhere", "append", { childId: "moved-out" })
    expect(container.querySelectorAll("#elsewhere > p, b")).toHaveLength(3)
    rerender(page(false))
    expect(container.querySelectorAll("p, b")).toHaveLength(0)
})

test("an element that was moved into a plugin's element returns to its place when that plugin ends", () => {
    const { container } = render(<Shelf isSorted />)
    const [first, second] = [start("star"), start("moon")]
    first.act("note", "setInnerHTML", { html: "<div id='frame'></div>" })
    second.act("frame", "append", { childId: "title" })
    first.end()
    expect(container.querySelector("#shelf > #title")).toBeTruthy()
})

test("writing back the original markup restores the client's own nodes, which React keeps updating", () => {
    const { container, rerender } = render(<Shelf isSorted={false} />)
    const link = container.querySelector("a") as HTMLElement
    const icon = link.firstChild
    const plugin = start("star")
    const write = (value: string) => plugin.act("link", "setProperty", { name: "innerHTML", value })
    write("<b>★</b>")
    write("★")
    write(JSON.parse(link.dataset.original ?? "").property.innerHTML)
    expect(link.firstChild).toBe(icon)
    rerender(<Shelf isSorted />)
    expect(link.innerHTML).toBe('<svg id="icon"></svg><b>My lists</b>')
})

test("a second plugin's later changes stay until that plugin ends", () => {
    const { container } = render(<Shelf isSorted />)
    const before = container.innerHTML
    const [first, second] = [start("star"), start("moon")]
    for (const [plugin, sign] of [
        [first, "★"],
        [second, "☾"],
    ] as const) {
        plugin.act("title", "setText", { text: sign })
        plugin.act("link", "setAttribute", { name: "title", value: sign })
        plugin.act("link", "addClass", { classNames: [sign] })
    }
    first.end()
    expect(container.querySelector("h2")?.textContent).toBe("☾")
    expect(container.querySelector("a")?.getAttribute("title")).toBe("☾")
    expect(container.querySelector("a")?.className).toBe("☾")
    second.end()
    expect(container.innerHTML).toBe(before)
})
