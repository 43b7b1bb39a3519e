/*
 * Drives the command menu with a simulated keyboard and checks which options are shown, selected
 * and chosen. The tests share one small list, rendered either in a plain `Command`, which filters
 * by itself, or in a `CommandDialog`, which filters only on request.
 */
import { render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import {
    Command,
    CommandDialog,
    CommandEmpty,
    CommandGroup,
    CommandInput,
    CommandItem,
    CommandList,
} from "@/ui/overlays/command-menu"

const user = userEvent.setup()

/**
 * Mystery is disabled and sits between two enabled items, so moving from Drama to Sports proves
 * that it is skipped.
 */
function Genres({ onSelect }: { onSelect?: (value: string) => void }) {
    return (
        <>
            <CommandInput placeholder="Search" />
            <CommandList>
                <CommandEmpty>Nothing found</CommandEmpty>
                <CommandGroup heading="Genres">
                    {["Drama", "Mystery", "Sports"].map((genre) => (
                        <CommandItem key={genre} value={genre} disabled={genre === "Mystery"} onSelect={onSelect}>
                            {genre}
                        </CommandItem>
                    ))}
                </CommandGroup>
            </CommandList>
        </>
    )
}

const shownItems = () => screen.queryAllByRole("option").map((item) => item.textContent)
const selectedItem = () => screen.getByRole("option", { selected: true })

test("the arrow keys skip disabled items, wrap around and scroll the selected item into view", async () => {
    const onSelect = vi.fn()
    const scrollIntoView = vi.spyOn(Element.prototype, "scrollIntoView")
    render(
        <Command>
            <Genres onSelect={onSelect} />
        </Command>,
    )
    await user.click(screen.getByPlaceholderText("Search"))
    // cmdk selects the first enabled item on its own, so the first press moves from Drama to
    // Sports, and the second wraps around to Drama.
    await user.keyboard("{ArrowDown}")
    expect(selectedItem().textContent).toBe("Sports")
    // Mutation observers report asynchronously, so the scroll may come after the key press has
    // been handled.
    await waitFor(() => expect(scrollIntoView.mock.contexts).toContain(selectedItem()))
    await user.keyboard("{ArrowDown}")
    expect(selectedItem().textContent).toBe("Drama")
    await user.keyboard("{Enter}")
    expect(onSelect.mock.calls).toEqual([["Drama"]])
})

test("typing filters the items, and shows a message if none matches", async () => {
    render(
        <Command>
            <Genres />
        </Command>,
    )
    await user.type(screen.getByPlaceholderText("Search"), "sp")
    expect(shownItems()).toEqual(["Sports"])
    expect(screen.queryByText("Nothing found")).toBeNull()
    // The text is appended to the "sp" typed before, so the search is now "spzz".
    await user.type(screen.getByPlaceholderText("Search"), "zz")
    expect(shownItems()).toEqual([])
    expect(screen.getByText("Nothing found")).toBeTruthy()
})

// "sp" matches only Sports, so all three items staying visible shows that the dialog leaves
// filtering off unless `commandProps` turns it on.
test.each([
    { commandProps: undefined, shown: ["Drama", "Mystery", "Sports"] },
    { commandProps: { shouldFilter: true }, shown: ["Sports"] },
])('after typing "sp", a command dialog with $commandProps shows $shown', async ({ commandProps, shown }) => {
    render(
        <CommandDialog open commandProps={commandProps}>
            <Genres />
        </CommandDialog>,
    )
    // No title is passed, so the dialog must still get an accessible name.
    expect(screen.getByRole("dialog", { name: "Dialog" })).toBeTruthy()
    await user.type(screen.getByPlaceholderText("Search"), "sp")
    expect(shownItems()).toEqual(shown)
})
