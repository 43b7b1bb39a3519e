import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { Button, CloseButton, IconButton } from "./button"

test("a loading button shows its text and a spinner, but can't be clicked", async () => {
    const onClick = vi.fn()
    render(
        <Button loading leftIcon={<i data-testid="icon" />} onClick={onClick}>
            Saving
        </Button>,
    )
    const button = screen.getByRole("button", { name: "Saving" })
    await userEvent.click(button)
    expect(onClick).not.toHaveBeenCalled()
    expect(button.getAttribute("aria-disabled")).toBe("false")
    expect(button.querySelector("svg")).not.toBeNull()
    expect(screen.queryByTestId("icon")).toBeNull()
})

test.each(["loading", "disabled"])(
    "a button that was %s regains the focus, unless the user has focused or clicked something since then",
    async (state) => {
        const form = (isOn: boolean) => (
            <>
                <Button {...{ [state]: isOn }}>Save</Button>
                <Button>Cancel</Button>
            </>
        )
        const { rerender } = render(form(false))
        const [save, cancel] = screen.getAllByRole<HTMLButtonElement>("button") as [HTMLButtonElement, HTMLElement]
        const getFocusAfter = async (action: () => unknown) => {
            save.focus()
            rerender(form(true))
            // Browsers blur a button when it becomes disabled. In happy-dom, disabled buttons can't be blurred.
            save.disabled = false
            save.blur()
            save.disabled = true
            await action()
            rerender(form(false))
            await Promise.resolve()
            return document.activeElement
        }
        expect(await getFocusAfter(() => {})).toBe(save)
        expect(await getFocusAfter(() => cancel.focus())).toBe(cancel)
        const focusBriefly = () => {
            cancel.focus()
            cancel.blur()
        }
        expect(await getFocusAfter(focusBriefly)).toBe(document.body)
        expect(await getFocusAfter(() => userEvent.click(document.body))).toBe(document.body)
    },
)

test("a loading icon button shows only its spinner", () => {
    render(<IconButton loading icon={<i data-testid="icon" />} aria-label="Save" />)
    expect(screen.queryByTestId("icon")).toBeNull()
    expect(screen.getByRole("button").querySelectorAll("svg")).toHaveLength(1)
})

test("a button submits a form only if its type is submit", async () => {
    const onSubmit = vi.fn((event) => event.preventDefault())
    render(
        <form onSubmit={onSubmit}>
            <Button>Cancel</Button>
            <Button type="submit">Save</Button>
        </form>,
    )
    await userEvent.click(screen.getByRole("button", { name: "Cancel" }))
    expect(onSubmit).not.toHaveBeenCalled()
    await userEvent.click(screen.getByRole("button", { name: "Save" }))
    expect(onSubmit).toHaveBeenCalledOnce()
})

test("the classes of an icon button override those of `Button`, and the caller's classes override both", () => {
    render(<IconButton size="xs" icon={null} aria-label="Add" className="size-7 text-brand" />)
    const { classList } = screen.getByRole("button")
    expect(classList[0]).toBe("UI-Button_root")
    expect([...classList]).toEqual(expect.arrayContaining(["UI-IconButton_root", "p-0", "size-7", "text-brand"]))
    expect([...classList]).not.toEqual(expect.arrayContaining(["size-6"]))
    expect([...classList]).not.toEqual(expect.arrayContaining(["h-9"]))
})

test("a caller's own animation replaces the button's transition and scaling", () => {
    render(<Button className="animate-pulse">Join</Button>)
    expect(screen.getByRole("button").className).not.toMatch(/transition|scale/)
})

test("a close button has an accessible name and passes on its props", async () => {
    const onClick = vi.fn()
    render(<CloseButton onClick={onClick} data-state="open" />)
    const button = screen.getByRole("button", { name: "Close" })
    await userEvent.click(button)
    expect(onClick).toHaveBeenCalledOnce()
    expect(button.dataset.state).toBe("open")
})
