import { act, fireEvent, render, screen, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { NavigationMenu } from "./navigation-menu"
import { VerticalMenu } from "./vertical-menu"

const OUTSIDE = "https://example.org/"

afterEach(() => {
    vi.useRealTimers()
})

test("calls the click handlers of the menu, the outer menu and the item, in this order", () => {
    const calls: string[] = []
    const handler = (name: string) => (event: { preventDefault: () => void }) => {
        event.preventDefault()
        calls.push(name)
    }
    const inner = (
        <VerticalMenu
            onLinkItemClick={handler("inner link")}
            onAnyItemClick={handler("inner any")}
            items={[
                { name: "Website", href: OUTSIDE, onClick: handler("entry") },
                { name: "Refresh", onClick: handler("entry") },
            ]}
        />
    )
    render(
        <VerticalMenu
            onLinkItemClick={handler("outer link")}
            onAnyItemClick={handler("outer any")}
            items={[
                { name: "More", href: OUTSIDE, subContent: inner, subContentOpen: true, onClick: handler("section") },
            ]}
        />,
    )
    const press = (role: string, name: string) => {
        calls.length = 0
        fireEvent.click(screen.getByRole(role, { name }))
        return [...calls]
    }
    expect(press("link", "Website")).toEqual(["inner link", "outer link", "inner any", "outer any", "entry"])
    expect(press("button", "Refresh")).toEqual(["inner any", "outer any", "entry"])
    expect(press("button", "More")).toEqual(["section"])
})

test("opens and closes a section, and reports both", () => {
    const onSubContentOpenChange = vi.fn()
    render(<VerticalMenu items={[{ name: "More", isCurrent: true, subContent: "Inside", onSubContentOpenChange }]} />)
    const section = screen.getByRole("button", { name: "More" })
    expect(section.getAttribute("aria-current")).toBe("page")
    expect(screen.queryByText("Inside")).toBeNull()

    fireEvent.click(section)
    expect(screen.getByText("Inside")).toBeTruthy()
    expect(section.dataset.state).toBe("open")
    fireEvent.click(section)
    expect(section.dataset.state).toBe("closed")
    expect(onSubContentOpenChange.mock.calls).toEqual([[true], [false]])
})

test("a collapsed menu and the menus inside keep item names for keyboard and screen reader users", async () => {
    const inner = <VerticalMenu items={[{ name: "Inner" }]} />
    render(
        <VerticalMenu
            collapsed
            items={[
                { name: "Schedule", addon: 3 },
                { name: "More", subContent: inner, subContentOpen: true },
            ]}
        />,
    )
    expect(screen.queryByText("Schedule")).toBeNull()
    expect(screen.getByRole("button", { name: "Inner" }).textContent).toBe("")

    await userEvent.tab()
    expect(document.activeElement).toBe(screen.getByRole("button", { name: "Schedule 3" }))
    expect((await screen.findByRole("tooltip")).textContent).toBe("Schedule")
})

test("shows no tooltip if the menu collapses after the pointer has left", () => {
    vi.useFakeTimers()
    const items = [{ name: "Schedule" }]
    const { rerender } = render(<VerticalMenu items={items} />)
    const entry = screen.getByText("Schedule")
    fireEvent.pointerMove(entry)
    act(() => vi.runAllTimers())
    fireEvent.pointerLeave(entry)
    rerender(<VerticalMenu collapsed items={items} />)
    expect(screen.queryByRole("tooltip")).toBeNull()
})

test("the navigation menu's drawer contains the same items and closes after a click on a link", async () => {
    const user = userEvent.setup()
    const onClick = vi.fn((event: { preventDefault: () => void }) => event.preventDefault())
    render(
        <NavigationMenu
            mobileDrawerHeader="Header"
            items={[
                { name: "Website", href: OUTSIDE, onClick },
                { name: "Refresh", onClick },
            ]}
        />,
    )
    await user.click(screen.getByRole("button", { name: "Open main menu" }))
    const drawer = within(screen.getByRole("dialog"))
    expect(drawer.getByText("Header")).toBeTruthy()

    await user.click(drawer.getByRole("button", { name: "Refresh" }))
    expect(screen.queryByRole("dialog")).toBeTruthy()
    await user.click(drawer.getByRole("link", { name: "Website" }))
    expect(screen.queryByRole("dialog")).toBeNull()
    expect(onClick).toHaveBeenCalledTimes(2)
})
