import { render, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { expect, test, vi } from "vitest"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { Modal, type ModalProps } from "@/ui/overlays/modal"
import { Popover } from "@/ui/overlays/popover"

const user = userEvent.setup()

const popoverWithMenu = (
    <Popover trigger={<button type="button">More</button>}>
        <DropdownMenu trigger={<button type="button">Menu</button>}>
            <DropdownMenuItem>Copy</DropdownMenuItem>
        </DropdownMenu>
    </Popover>
)

test.each<{ given: ModalProps; name: string; hasHeader: boolean }>([
    { given: {}, name: "Dialog", hasHeader: false },
    { given: { description: "Only a description" }, name: "Dialog", hasHeader: true },
    { given: { title: "Edit entry" }, name: "Edit entry", hasHeader: true },
])("a dialog with $given has the accessible name $name", ({ given, name, hasHeader }) => {
    render(<Modal defaultOpen {...given} />)
    const dialog = screen.getByRole("dialog", { name, description: given.description as string })
    expect(dialog.querySelector(".UI-Modal__header") !== null).toBe(hasHeader)
})

test("a dialog opens with its trigger and closes with its close button, which is last in the Tab order", async () => {
    const onOpenChange = vi.fn()
    render(
        <Modal
            trigger={<button type="button">Edit</button>}
            footer={<button type="button">Save</button>}
            onOpenChange={onOpenChange}
        >
            <input aria-label="Score" />
        </Modal>,
    )
    const trigger = screen.getByText("Edit")
    await user.click(trigger)
    const dialog = screen.getByRole("dialog")
    expect(document.activeElement).toBe(screen.getByLabelText("Score"))
    expect(within(dialog).getAllByRole("button")).toEqual([screen.getByText("Save"), screen.getByLabelText("Close")])
    await user.click(screen.getByLabelText("Close"))
    expect(screen.queryByRole("dialog")).toBeNull()
    expect(document.activeElement).toBe(trigger)
    expect(onOpenChange.mock.calls).toEqual([[true], [false]])
})

function EditingPage() {
    const [isOpen, setOpen] = useState(false)
    return (
        <>
            <button type="button" onClick={() => setOpen(true)}>
                Edit
            </button>
            <DropdownMenu trigger={<button type="button">Menu</button>}>
                <DropdownMenuItem onSelect={() => setOpen(true)}>Edit it</DropdownMenuItem>
            </DropdownMenu>
            <Modal open={isOpen} onOpenChange={setOpen} />
        </>
    )
}

test.each([
    { opening: ["Edit"], focused: "Edit" },
    { opening: ["Menu", "Edit it"], focused: "Menu" },
])("a dialog that is opened by code from $opening returns the focus to $focused", async ({ opening, focused }) => {
    render(<EditingPage />)
    for (const name of opening) await user.click(screen.getByText(name))
    await waitFor(() => expect(document.activeElement).toBe(screen.getByLabelText("Close")))
    await user.keyboard("{Escape}")
    await waitFor(() => expect(document.activeElement).toBe(screen.getByText(focused)))
})

test("Escape closes one layer at a time", async () => {
    render(
        <Modal defaultOpen title="Edit">
            {popoverWithMenu}
        </Modal>,
    )
    await user.click(screen.getByText("More"))
    await user.click(screen.getByText("Menu"))
    const openLayers = () =>
        [".UI-Modal__content", ".UI-Popover__root", ".UI-DropdownMenu__root"].filter((layer) =>
            document.querySelector(layer),
        ).length
    expect(openLayers()).toBe(3)
    for (const left of [2, 1, 0]) {
        await user.keyboard("{Escape}")
        expect(openLayers()).toBe(left)
    }
})

test("panels opened inside a dialog are rendered in the dialog's container", async () => {
    const player = document.body.appendChild(document.createElement("div"))
    render(
        <Modal defaultOpen portalContainer={player} data-player-dialog="true">
            {popoverWithMenu}
        </Modal>,
    )
    await user.click(screen.getByText("More"))
    await user.click(screen.getByText("Menu"))
    expect(player.contains(screen.getByText("Copy"))).toBe(true)
    expect(player.querySelector("[data-player-dialog=true]")?.getAttribute("role")).toBe("dialog")
    player.remove()
})

test("a form in a dialog does not submit the form around the dialog", async () => {
    const submitInner = vi.fn((event) => event.preventDefault())
    const submitOuter = vi.fn((event) => event.preventDefault())
    render(
        <form onSubmit={submitOuter}>
            <Modal defaultOpen>
                <form onSubmit={submitInner}>
                    <button type="submit">Save</button>
                </form>
            </Modal>
        </form>,
    )
    await user.click(screen.getByText("Save"))
    expect(submitInner).toHaveBeenCalledOnce()
    expect(submitOuter).not.toHaveBeenCalled()
})

test("the page behind a dialog can only be clicked with `allowOutsideInteraction`", async () => {
    const onClick = vi.fn()
    const page = (allowOutsideInteraction: boolean) => (
        <>
            <button type="button" onClick={onClick}>
                Behind
            </button>
            <Modal open allowOutsideInteraction={allowOutsideInteraction}>
                Text
            </Modal>
        </>
    )
    const { rerender } = render(page(false))
    await expect(user.click(screen.getByText("Behind"))).rejects.toThrow("pointer-events")
    rerender(page(true))
    await user.click(screen.getByText("Behind"))
    expect(onClick).toHaveBeenCalledOnce()
    expect(screen.getByRole("dialog").textContent).toContain("Text")
})
