import { assignIds, create } from "../components"

const heading = (text: string) => create("text", { text, className: "text-xs font-semibold text-muted pt-2" })

const OPTIONS = [
    { label: "Linen", value: "linen" },
    { label: "Wool", value: "wool" },
    { label: "Silk", value: "silk" },
]

/** Refers to the name field, so that the plugin can set its value. */
export const NAME = { __ID: "name", current: "" }

const fields = [
    create("input", { label: "Name of the piece", placeholder: "Winter coat", onChange: "change", fieldRef: NAME }),
    create("select", { label: "Cloth", options: OPTIONS, value: "wool", onChange: "change" }),
    create("radio-group", { label: "Lining", options: OPTIONS, value: "silk", onChange: "change" }),
    create("checkbox", { label: "With pockets", value: true, onChange: "change" }),
    create("switch", { label: "Warm enough for the ferry", onChange: "change" }),
]

const order = create("form", {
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

const menu = create(
    "dropdown-menu",
    { trigger: create("button", { label: "Menu", intent: "gray-subtle" }) },
    create("dropdown-menu-label", { label: "Logs" }),
    ...["log", "info", "warn", "error", "debug"].map((level) =>
        create("dropdown-menu-item", { item: `Write a line: ${level}`, onClick: `log ${level}` }),
    ),
    create("dropdown-menu-separator"),
    create("dropdown-menu-item", { item: "Clear the log", onClick: "clear log" }),
)

const dialog = create(
    "modal",
    {
        trigger: create("button", { label: "Dialog", intent: "gray-subtle" }),
        title: "A dialog inside the tray",
        description: "It keeps its place when the tray is drawn anew.",
        footer: create("button", { label: "Draw the tray anew", onClick: "redraw", intent: "white" }),
        onOpenChange: "change",
    },
    create("input", { label: "Typed text stays, too", placeholder: "Try it" }),
)

const popover = create(
    "popover",
    { trigger: create("button", { label: "Popover", intent: "gray-subtle" }) },
    create("p", { className: "text-sm" }, "Only a scrap of cloth, but a good one."),
)

const tabs = create(
    "tabs",
    { defaultValue: "order" },
    create(
        "tabs-list",
        {},
        create("tabs-trigger", { value: "order", item: "Order" }),
        create("tabs-trigger", { value: "washing", item: "Washing" }),
    ),
    create("tabs-content", { value: "order", className: "pt-4" }, order),
    create(
        "tabs-content",
        { value: "washing", className: "pt-4" },
        create("alert", { title: "Cold water only", description: "And never with the red socks.", intent: "warning" }),
    ),
)

/** Returns a panel that contains all 30 types of components. */
export const createPanel = (picture: string, drawings: number, cards: number) =>
    assignIds(
        create("css", {
            css: ".pattern-swatch { background: repeating-linear-gradient(45deg, #a08cec 0 4px, #2c2454 4px 9px) }",
        }),
        create(
            "stack",
            { gap: 4 },
            create(
                "flex",
                { gap: 3, className: "items-center" },
                create("img", {
                    src: picture,
                    alt: "",
                    width: "48",
                    height: "64",
                    className: "rounded-md object-cover",
                }),
                create(
                    "div",
                    { className: "flex-1 min-w-0" },
                    create("p", { className: "font-semibold" }, "Pattern Book"),
                    create(
                        "span",
                        { text: "Drawn ", className: "text-sm text-muted" },
                        `${drawings} times so far. ${cards} cards seen in the window.`,
                    ),
                ),
                create("tooltip", {
                    text: "All 30 kinds are on this page",
                    item: create("badge", { text: "30", intent: "primary" }),
                }),
            ),
            create("div", { className: "pattern-swatch h-2 rounded-full" }),
            create("flex", { className: "flex-wrap" }, menu, dialog, popover),
            create(
                "flex",
                { className: "flex-wrap" },
                create("button", { label: "Ask me something", onClick: "ask", intent: "primary-subtle" }),
                create("button", { label: "Open a window", onClick: "open modal", intent: "primary-subtle" }),
                create("button", { label: "Pin the page", onClick: "pin page", intent: "primary-subtle" }),
                create("button", { label: "Busy", loading: true }),
            ),
            heading("Fields"),
            ...fields,
            heading("A form"),
            tabs,
            create(
                "flex",
                { gap: 4, className: "text-sm" },
                create("anchor", { text: "Go to the schedule", onClick: "go to schedule" }),
                create("a", { href: "https://extensions.example/pattern-book" }, "Read more"),
            ),
        ),
    )
