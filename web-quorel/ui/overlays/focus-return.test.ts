/*
 * Tests that focus meant for a disabled button is held back until the button is enabled, and
 * dropped if another control has taken it.
 */
import { afterEach, expect, test } from "vitest"
import { returnFocus } from "@/ui/overlays/focus-return"

afterEach(() => document.body.replaceChildren())

function addButton() {
    return document.body.appendChild(document.createElement("button"))
}

test.each([false, true])(
    "focuses a disabled button once it's enabled, unless the focus has moved elsewhere: %s",
    async (hasGoneOn) => {
        const [button, other] = [addButton(), addButton()]
        button.disabled = true
        returnFocus(button)
        expect(document.activeElement).toBe(document.body)

        if (hasGoneOn) other.focus()
        button.disabled = false
        // Mutation observers report in a microtask, so they have run by the time this timeout
        // fires.
        await new Promise((resolve) => setTimeout(resolve))
        expect(document.activeElement).toBe(hasGoneOn ? other : button)
    },
)
