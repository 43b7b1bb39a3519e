import type { KeyboardEvent, MouseEventHandler } from "react"

/** Returns props that make an element work as a button. Use this for content that isn't allowed in a `<button>`. */
export function asButton(onClick: MouseEventHandler<HTMLElement> | undefined, name?: string | null) {
    return onClick && { role: "button", tabIndex: 0, "aria-label": name ?? undefined, onClick, onKeyDown: clickByKey }
}

/** Clicks the element on Enter or Space, unless the key was pressed in a control inside the element. */
function clickByKey(event: KeyboardEvent<HTMLElement>): void {
    if (event.target !== event.currentTarget || (event.key !== "Enter" && event.key !== " ")) return
    event.preventDefault()
    event.currentTarget.click()
}
