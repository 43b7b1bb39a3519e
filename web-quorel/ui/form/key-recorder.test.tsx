/*
 * Drives `KeyRecorder` by keyboard inside a small component that stores what it records, and reads
 * the button's text after each step.
 */
import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { expect, test } from "vitest"
import { KeyRecorder } from "./key-recorder"

function Shortcut() {
    const [combination, setCombination] = useState("q")
    return <KeyRecorder combination={combination} onRecord={setCombination} />
}

test.each(["{Enter}", " "])(
    "records one combination after the button was pressed with '%s', and otherwise ignores keys",
    async (press) => {
        render(<Shortcut />)
        const user = userEvent.setup()
        const button = screen.getByRole("button")
        // Focus alone doesn't start a recording, so "x" is ignored.
        await user.keyboard("{Tab}x")
        expect(button.textContent).toBe("q")

        await user.keyboard(press)
        expect(button.textContent).toBe("Press keys…")
        // Control alone is skipped as a modifier, "k" completes the combination, and "y" comes
        // after the recording has ended.
        await user.keyboard("{Control>}k{/Control}y")
        expect(button.textContent).toBe("ctrl+k")

        await user.keyboard(press)
        // Tab cancels the recording and still moves the focus.
        await user.tab()
        expect(document.activeElement).not.toBe(button)
        expect(button.textContent).toBe("ctrl+k")
    },
)
