import type { KeyboardEvent, MouseEventHandler } from "react"

/**
 * Makes a button of an element that holds more than a button element may. Without a handler it stays what it is; without
 * a name its text is the name.
 */
export function asButton(onClick: MouseEventHandler<HTMLElement> | undefined, name?: string | null) {
    return onClick && { role: "button", tabIndex: 0, "aria-label": name ?? undefined, onClick, onKeyDown: clickByKey }
}

/** Not when the key was meant for a control inside. */
function clickByKey(event: KeyboardEvent<HTMLElement>): void {
    if (event.target !== event.currentTarget || (event.key !== "Enter" && event.key !== " ")) return
    event.preventDefault()
    event.currentTarget.click()
}
