import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test, vi } from "vitest"
import type { PluginComponents } from "@/core/records/plugin-component"
import { PLUGIN_COMPONENT_REGISTRY } from "./plugin-component-registry"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { PluginProvider } from "./plugin-registry"

const tree = (data: PluginComponents) => (
    <PluginProvider registry={PLUGIN_COMPONENT_REGISTRY}>
        <PluginComponentRenderer data={data} />
    </PluginProvider>
)
const node = (type: string, props = {}) => ({ type, id: type, props })
const text = (item: string) => node("", { item })

beforeEach(() => {
    // React logs errors that an error boundary catches.
    vi.spyOn(console, "error").mockImplementation(() => {})
})

test.each([
    ["plain text", text("Cloth"), "Cloth"],
    ["a message for an unknown type", node("marquee"), 'Component type "marquee" not found'],
    [
        "a message for a type that is the name of an inherited property",
        node("toString"),
        'Component type "toString" not found',
    ],
    ["a message for a node without a type", node(""), 'Component type "" not found'],
    ["a button without a label", node("button"), "Button"],
    ["a link without text", node("anchor"), "Link"],
    ["nothing for a tooltip without a trigger", node("tooltip", { text: "Cloth" }), ""],
    ["nothing for items that aren't a list", node("flex", { items: text("Cloth") }), ""],
    ["a single item", node("p", { items: text("Cloth") }), "Cloth"],
    ["a list with a null entry", [text("Cl"), null, text("oth")] as PluginComponents, "Cloth"],
    ["nested lists", [text("Cl"), [text("o"), text("th")], [[text("es")]]], "Clothes"],
    ["nothing for an object in place of text", node("text", { text: { text: "Cloth" } }), ""],
    [
        "nothing for markup in the properties",
        node("div", { dangerouslySetInnerHTML: { __html: "Cloth" }, children: "a" }),
        "",
    ],
])("renders %s", (_, data, shown) => {
    const { container } = render(tree(data))
    expect(container.textContent).toBe(shown)
})

test.each([
    [undefined, "0.5rem"],
    [null, "0.5rem"],
    [0, "0rem"],
])("a gap of %j is %s wide", (gap, width) => {
    const { container } = render(tree(node("stack", { gap })))
    expect((container.firstElementChild as HTMLElement).style.gap).toBe(width)
})

test.each([
    ["https://example.org/", true],
    ["/entry?id=1", true],
    ["magnet:?xt=urn:btih:a", true],
    ["search-ms:query=a", false],
])("a link to %s is allowed: %s", (href, isLink) => {
    const { container } = render(tree(node("anchor", { href })))
    expect(container.querySelector("a")?.hasAttribute("href")).toBe(isLink)
})

test("a node that fails to render doesn't affect its siblings or the next tree", () => {
    const { container, rerender } = render(
        tree([node("tabs-list"), node("p", { items: text("Cloth"), style: "top: 0" })]),
    )
    expect(container.textContent).toBe("The plugin sent something that can't be shown hereCloth")

    rerender(tree([node("tabs", { items: [node("tabs-list")] }), node("p", { items: text("Cloth") })]))
    expect(container.textContent).toBe("Cloth")
})

test("sending the same tree again keeps the selected tab and the open dialog", async () => {
    const user = userEvent.setup()
    const trigger = (value: string) => ({ ...node("tabs-trigger", { value, item: text(value) }), id: value })
    const content = (value: string, ...items: object[]) => ({
        ...node("tabs-content", { value, items }),
        id: `${value}s`,
    })
    const draw = () =>
        tree([
            node("tabs", {
                defaultValue: "Linen",
                items: [
                    node("tabs-list", { items: [trigger("Linen"), trigger("Wool")] }),
                    content("Linen"),
                    content("Wool", node("modal", { title: "Sheep", trigger: node("button") })),
                ],
            }),
        ])
    const { rerender } = render(draw())
    await user.click(screen.getByText("Wool"))
    await user.click(screen.getByText("Button"))

    rerender(draw())
    expect(screen.getByRole("dialog", { name: "Sheep" })).toBeTruthy()
    await user.keyboard("{Escape}")
    expect(screen.getByRole("tab", { name: "Wool", selected: true })).toBeTruthy()
})

test("closing a menu with the keyboard returns the focus to the button that opened it", async () => {
    const user = userEvent.setup()
    const items = [node("dropdown-menu-item", { item: text("Linen") })]
    render(tree(node("dropdown-menu", { trigger: node("button"), items })))
    await user.tab()
    await user.keyboard("{Enter}")
    expect(screen.getByRole("menuitem").textContent).toBe("Linen")
    await user.keyboard("{Escape}")
    expect(document.activeElement?.textContent).toBe("Button")
})
