import { assignIds, draw } from "../components"

const heading = (text: string) => draw("text", { text, className: "text-xs font-semibold text-muted pt-2" })

const OPTIONS = [
    { label: "Linen", value: "linen" },
    { label: "Wool", value: "wool" },
    { label: "Silk", value: "silk" },
]

/** Refers to the name field, so that the plugin can set its value. */
export const NAME = { __ID: "name", current: "" }

const fields = [
    draw("input", { label: "Name of the piece", placeholder: "Winter coat", onChange: "change", fieldRef: NAME }),
    draw("select", { label: "Cloth", options: OPTIONS, value: "wool", onChange: "change" }),
    draw("radio-group", { label: "Lining", options: OPTIONS, value: "silk", onChange: "change" }),
    draw("checkbox", { label: "With pockets", value: true, onChange: "change" }),
    draw("switch", { label: "Warm enough for the ferry", onChange: "change" }),
]

const order = draw("form", {
    name: "order",
    fields: [
        { id: "1", name: "customer", type: "input", label: "For whom", placeholder: "The lighthouse keeper" },
        { id: "2", name: "pieces", type: "number", label: "Pieces", value: "1" },
        { id: "3", name: "cloth", type: "select", label: "Cloth", value: "linen", options: OPTIONS },
        { id: "4", name: "button", type: "radio", label: "Buttons", value: "silk", options: OPTIONS },
        { id: "5", name: "date", type: "date", label: "Needed by" },
        { id: "6", name: "gift", type: "checkbox", label: "It's a gift" },
        { id: "7", name: "express", type: "switch", label: "By the next boat" },
        { id: "8", type: "submit", label: "Order" },
    ],
})

const menu = draw(
    "dropdown-menu",
    { trigger: draw("button", { label: "Menu", intent: "gray-subtle" }) },
    draw("dropdown-menu-label", { label: "Logs" }),
    ...["log", "info", "warn", "error", "debug"].map((level) =>
        draw("dropdown-menu-item", { item: `Write a line: ${level}`, onClick: `log ${level}` }),
    ),
    draw("dropdown-menu-separator"),
    draw("dropdown-menu-item", { item: "Clear the log", onClick: "clear log" }),
)

const dialog = draw(
    "modal",
    {
        trigger: draw("button", { label: "Dialog", intent: "gray-subtle" }),
        title: "A dialog inside the tray",
        description: "It keeps its place when the tray is drawn anew.",
        footer: draw("button", { label: "Draw the tray anew", onClick: "redraw", intent: "white" }),
        onOpenChange: "change",
    },
    draw("input", { label: "Typed text stays, too", placeholder: "Try it" }),
)

const popover = draw(
    "popover",
    { trigger: draw("button", { label: "Popover", intent: "gray-subtle" }) },
    draw("p", { className: "text-sm" }, "Only a scrap of cloth, but a good one."),
)

const tabs = draw(
    "tabs",
    { defaultValue: "order" },
    draw(
        "tabs-list",
        {},
        draw("tabs-trigger", { value: "order", item: "Order" }),
        draw("tabs-trigger", { value: "washing", item: "Washing" }),
    ),
    draw("tabs-content", { value: "order", className: "pt-4" }, order),
    draw(
        "tabs-content",
        { value: "washing", className: "pt-4" },
        draw("alert", { title: "Cold water only", description: "And never with the red socks.", intent: "warning" }),
    ),
)

/** Returns a panel that contains all 30 types of components. */
export const drawPanel = (picture: string, drawings: number, cards: number) =>
    assignIds(
        draw("css", {
            css: ".pattern-swatch { background: repeating-linear-gradient(45deg, #a08cec 0 4px, #2c2454 4px 9px) }",
        }),
        draw(
            "stack",
            { gap: 4 },
            draw(
                "flex",
                { gap: 3, className: "items-center" },
                draw("img", { src: picture, alt: "", width: "48", height: "64", className: "rounded-md object-cover" }),
                draw(
                    "div",
                    { className: "flex-1 min-w-0" },
                    draw("p", { className: "font-semibold" }, "Pattern Book"),
                    draw(
                        "span",
                        { text: "Drawn ", className: "text-sm text-muted" },
                        `${drawings} times so far. ${cards} cards seen in the window.`,
                    ),
                ),
                draw("tooltip", {
                    text: "All 30 kinds are on this page",
                    item: draw("badge", { text: "30", intent: "primary" }),
                }),
            ),
            draw("div", { className: "pattern-swatch h-2 rounded-full" }),
            draw("flex", { className: "flex-wrap" }, menu, dialog, popover),
            draw(
                "flex",
                { className: "flex-wrap" },
                draw("button", { label: "Ask me something", onClick: "ask", intent: "primary-subtle" }),
                draw("button", { label: "Open a window", onClick: "open modal", intent: "primary-subtle" }),
                draw("button", { label: "Pin the page", onClick: "pin page", intent: "primary-subtle" }),
                draw("button", { label: "Busy", loading: true }),
            ),
            heading("Fields"),
            ...fields,
            heading("A form"),
            tabs,
            draw(
                "flex",
                { gap: 4, className: "text-sm" },
                draw("anchor", { text: "Go to the schedule", onClick: "go to schedule" }),
                draw("a", { href: "https://extensions.example/pattern-book" }, "Read more"),
            ),
        ),
    )
