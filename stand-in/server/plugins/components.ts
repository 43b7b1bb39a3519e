import type { PluginComponent } from "@/core/records/plugin-component"

/** All component types that clients can render. */
export type ComponentType =
    | "flex"
    | "text"
    | "div"
    | "stack"
    | "input"
    | "button"
    | "anchor"
    | "form"
    | "switch"
    | "radio-group"
    | "checkbox"
    | "select"
    | "css"
    | "tooltip"
    | "modal"
    | "dropdown-menu"
    | "dropdown-menu-item"
    | "dropdown-menu-separator"
    | "dropdown-menu-label"
    | "popover"
    | "a"
    | "p"
    | "alert"
    | "tabs"
    | "tabs-list"
    | "tabs-trigger"
    | "tabs-content"
    | "badge"
    | "span"
    | "img"

type Content = string | PluginComponent

/** Properties that contain other components. */
const CONTENTS = ["items", "item", "trigger", "footer"]

export function create(type: ComponentType, props: { [name: string]: unknown } = {}, ...items: Content[]) {
    return { type, id: "", props: items.length ? { ...props, items } : props } satisfies PluginComponent
}

/** Gives each component an ID based on its position, so that clients recognize the component after an update. */
export function assignIds(...contents: Content[]): PluginComponent[] {
    return contents.map((content, position) => identify(content, String(position)))
}

function identify(content: Content, place: string): PluginComponent {
    if (typeof content === "string") return { type: "", id: place, props: { item: content } }
    const props = Object.entries(content.props ?? {}).map(([name, value]) => [
        name,
        CONTENTS.includes(name) ? identifyAll(value as Content | Content[], `${place}-${name}`) : value,
    ])
    return { ...content, id: content.id || `${place}-${content.type}`, props: Object.fromEntries(props) }
}

const identifyAll = (contents: Content | Content[], place: string) =>
    Array.isArray(contents)
        ? contents.map((each, position) => identify(each, `${place}-${position}`))
        : identify(contents, place)
