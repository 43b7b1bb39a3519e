import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { Alert } from "./alert"

test("an alert shows its description instead of its children, and doesn't close itself", async () => {
    const onClose = vi.fn()
    const { container, rerender } = render(
        <Alert description="Four files need you" onClose={onClose}>
            Children
        </Alert>,
    )
    expect(container.textContent).toBe("Four files need you")
    await userEvent.click(screen.getByRole("button", { name: "Close" }))
    expect(onClose).toHaveBeenCalledOnce()
    expect(container.textContent).toBe("Four files need you")

    rerender(<Alert title="Scan finished">Children</Alert>)
    expect(container.textContent).toBe("Scan finishedChildren")
    expect(screen.queryByRole("button")).toBeNull()
})
