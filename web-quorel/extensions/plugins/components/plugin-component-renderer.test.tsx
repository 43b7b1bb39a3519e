import { fireEvent, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test, vi } from "vitest"
import type { PluginComponents } from "@/core/records/plugin-component"
import { renderWithPlugins } from "../render-with-plugins"
import { PLUGIN_COMPONENT_REGISTRY } from "./plugin-component-registry"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { PluginProvider } from "./plugin-registry"
import { PluginTree } from "./plugin-tree"

const tree = (data: PluginComponents) => (
    <PluginProvider registry={PLUGIN_COMPONENT_REGISTRY}>
        <PluginComponentRenderer data={data} />
    </PluginProvider>
)
const node = (type: string, props = {}) => ({ type, id: type, props })
const text = (item: string) => node("", { item })
const button = (label: string, onClick?: string) => node("button", { label, onClick })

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
    ["an alert", node("alert", { title: "Cl", description: "oth" }), "Cloth"],
    ["a badge", node("badge", { text: "Cloth" }), "Cloth"],
    ["text followed by items", node("span", { text: "Cl", items: [text("oth")] }), "Cloth"],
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
])("a column with a gap of %j has %s between its items", (gap, height) => {
    const { container } = render(tree(node("stack", { gap })))
    expect((container.firstElementChild as HTMLElement).style).toMatchObject({ gap: height, flexDirection: "column" })
})

test("shows an image with the plugin's size and style", () => {
    render(tree(node("img", { src: "/coat.png", alt: "A coat", width: 40, height: 60, style: { opacity: 0.5 } })))
    const image = screen.getByRole<HTMLImageElement>("img", { name: "A coat" })
    expect(["src", "width", "height", "style"].map((name) => image.getAttribute(name))).toEqual([
        "/coat.png",
        "40",
        "60",
        "opacity: 0.5;",
    ])
})

test("applies a plugin's CSS to the components after it", () => {
    const paragraph = (cloth: string) => ({ ...node("text", { text: cloth, className: "cloth" }), id: cloth })
    render(tree([paragraph("Linen"), node("css", { css: ".cloth { color: red }" }), paragraph("Wool")]))
    const colors = ["Linen", "Wool"].map((cloth) => getComputedStyle(screen.getByText(cloth)).color)
    expect(colors).toEqual(["", "red"])
})

/** Clicks a link, and returns whether a browser would open it. */
function clickLink(link: Element): boolean {
    let isOpened = false
    const onClick = (event: Event) => {
        isOpened = !event.defaultPrevented
        event.preventDefault()
    }
    document.addEventListener("click", onClick, { once: true })
    fireEvent.click(link)
    return isOpened
}

test.each([
    ["https://example.org/", true],
    ["/entry?id=1", true],
    ["magnet:?xt=urn:btih:a", true],
    ["search-ms:query=a", false],
])("a link to %s opens in a new tab: %s", (href, isAllowed) => {
    render(tree(node("anchor", { href })))
    const link = screen.getByText<HTMLAnchorElement>("Link")
    expect([link.hasAttribute("href"), link.target]).toEqual([isAllowed, "_blank"])
    expect(clickLink(link)).toBe(true)
})

test.each([
    ["a", { href: "/entry", items: [text("Cloth")] }, { href: "/entry" }],
    ["anchor", { href: "/entry", text: "Cloth" }, { href: "/entry", text: "Cloth" }],
])(
    "sends a click on a link of type %j to the plugin's handler instead of opening the link",
    async (type, link, event) => {
        const data = node(type, { ...link, onClick: "cut" })
        const { sentToPlugins } = renderWithPlugins(<PluginTree data={data} extensionId="tailor" />)
        expect(clickLink(screen.getByText("Cloth"))).toBe(false)
        await waitFor(() =>
            expect(sentToPlugins("handler:triggered")).toEqual([["tailor", { handlerName: "cut", event }]]),
        )
    },
)

test("clicks notify the plugin, and open menus, popovers and dialogs at their own buttons", async () => {
    const user = userEvent.setup()
    const items = [node("dropdown-menu-item", { item: text("Linen"), onClick: "cut" })]
    const data = [
        node("div", { onClick: "unroll", items: [text("Cloth")] }),
        node("button", { label: "Burn", onClick: "burn", disabled: true }),
        node("dropdown-menu", { trigger: button("Cut"), items }),
        node("popover", { trigger: button("Measure"), items: [text("Wide")] }),
        node("tooltip", { item: button("Sew"), text: "By hand" }),
        node("modal", {
            trigger: button("Order"),
            title: "A coat",
            footer: button("Pay", "pay"),
            onOpenChange: "order",
        }),
    ]
    const { sentToPlugins } = renderWithPlugins(<PluginTree data={data} extensionId="tailor" />)
    await user.click(screen.getByText("Cloth"))
    await user.click(screen.getByText("Burn"))
    await user.click(screen.getByText("Cut"))
    await user.click(screen.getByText("Linen"))
    await user.click(screen.getByText("Measure"))
    expect(screen.getByRole("dialog").textContent).toBe("Wide")
    await user.keyboard("{Escape}")
    await user.hover(screen.getByText("Sew"))
    expect((await screen.findByRole("tooltip")).textContent).toBe("By hand")

    await user.click(screen.getByText("Order"))
    expect(screen.getByRole("dialog", { name: "A coat" })).toBeTruthy()
    await user.click(screen.getByText("Pay"))
    await user.keyboard("{Escape}")
    await waitFor(() =>
        expect(sentToPlugins("handler:triggered").map(([, { handlerName, event }]) => [handlerName, event])).toEqual([
            ["unroll", {}],
            ["cut", {}],
            ["order", { open: true }],
            ["pay", {}],
            ["order", { open: false }],
        ]),
    )
})

test("a plugin can show a dialog without a click", () => {
    render(tree(node("modal", { title: "A coat", open: true })))
    expect(screen.getByRole("dialog", { name: "A coat" })).toBeTruthy()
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
    expect(screen.getByRole("tab", { name: "Linen", selected: true })).toBeTruthy()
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
