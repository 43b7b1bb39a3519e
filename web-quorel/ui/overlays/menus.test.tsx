/*
 * Tests dropdown and context menus through the roles and the focus that a user would meet, with
 * the keyboard and the pointer. Both tests also check how classes travel from a menu's root or a
 * submenu to the rendered parts.
 */
import { fireEvent, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import {
    ContextMenu,
    ContextMenuContent,
    ContextMenuItem,
    ContextMenuSub,
    ContextMenuTrigger,
} from "@/ui/overlays/context-menu"
import { DropdownMenu, DropdownMenuItem, DropdownMenuLabel } from "@/ui/overlays/dropdown-menu"

const user = userEvent.setup()

test("a dropdown menu can be used with the keyboard and skips disabled items", async () => {
    const onSelect = vi.fn()
    render(
        <DropdownMenu trigger={<button type="button">Actions</button>} itemClass="from-root" data-actions="true">
            <DropdownMenuLabel>Files</DropdownMenuLabel>
            <DropdownMenuItem disabled>Copy</DropdownMenuItem>
            <DropdownMenuItem className="own" onSelect={onSelect}>
                Delete
            </DropdownMenuItem>
        </DropdownMenu>,
    )
    screen.getByText("Actions").focus()
    await user.keyboard("{Enter}")
    // The menu takes its name from the trigger, which is why it's found as "Actions".
    const menu = screen.getByRole("menu", { name: "Actions" })
    const item = screen.getByRole("menuitem", { name: "Delete" })
    expect(menu.dataset.actions).toBe("true")
    // "Copy" comes first but is disabled, so opening with Enter puts the focus on "Delete".
    expect(document.activeElement).toBe(item)
    // Checks the order too: the menu's own style, then the class from the root, then the item's.
    expect(item.className).toMatch(/^UI-DropdownMenu__item .*from-root own$/)
    await user.keyboard("{Enter}")
    expect(onSelect).toHaveBeenCalledOnce()
    expect(screen.queryByRole("menu")).toBeNull()
    // Choosing an item closes the menu and gives the focus back to the trigger.
    expect(document.activeElement).toBe(screen.getByText("Actions"))
})

test("a right click opens the context menu, whose items can open submenus", async () => {
    const onSelect = vi.fn()
    render(
        <ContextMenu contentClass="from-root">
            <ContextMenuTrigger>Episode 7</ContextMenuTrigger>
            <ContextMenuContent>
                <ContextMenuSub triggerContent="Play with" className="both">
                    <ContextMenuItem onSelect={onSelect}>Built-in player</ContextMenuItem>
                </ContextMenuSub>
            </ContextMenuContent>
        </ContextMenu>,
    )
    fireEvent.contextMenu(screen.getByText("Episode 7"))
    expect(screen.getByRole("menu").className).toContain("from-root")
    // The first key moves to the submenu's trigger and the second opens the submenu, with no
    // pointer involved.
    await user.keyboard("{ArrowDown}{ArrowRight}")
    const item = screen.getByRole("menuitem", { name: "Built-in player" })
    // A submenu puts its `className` on its trigger and its panel, hence two elements.
    expect(document.querySelectorAll(".both")).toHaveLength(2)
    await user.click(item)
    expect(onSelect).toHaveBeenCalledOnce()
    // Finds neither menu, so choosing an item in the submenu has closed the parent as well.
    expect(screen.queryByRole("menu")).toBeNull()
})
