/*
 * Renders the whole page in each test and works on it as a user would, through roles, names and
 * placeholders. The tests cover state that several components share: the switches above the
 * sections, the linked form fields and the list of closable badges.
 */
import { fireEvent, render, screen, within } from "@testing-library/react"
import { expect, test } from "vitest"
import { KitShowcasePage } from "./kit-showcase-page"

/**
 * The name must be the full accessible name of the section, or getByRole throws.
 */
const section = (name: string) => within(screen.getByRole("region", { name }))
const count = (buttons: HTMLElement[], state: string) => buttons.filter((button) => button.matches(state)).length

test("the switches at the top change the buttons of the first section, but not those of the feedback section", () => {
    render(<KitShowcasePage />)
    const shown = section("Buttons & Action").getAllByRole("button")
    const others = section("Feedback & Tabs").getAllByRole("button")
    // 6 colours × 5 styles + 5 sizes × 4 buttons.
    expect(shown).toHaveLength(50)

    fireEvent.click(screen.getByRole("switch", { name: "Loading" }))
    expect(count(shown, ":disabled:has(.animate-spin)")).toBe(50)
    // Switch loading off again, because it disables the buttons too and would hide whether the
    // next switch works.
    fireEvent.click(screen.getByRole("switch", { name: "Loading" }))
    expect(count(shown, ":disabled")).toBe(0)

    fireEvent.click(screen.getByRole("switch", { name: "Disable Buttons" }))
    fireEvent.click(screen.getByRole("switch", { name: "Rounded" }))
    expect(count(shown, ":disabled.rounded-full")).toBe(50)
    expect(count(others, ":disabled")).toBe(0)
})

test("keeps fields that share a value in sync", () => {
    render(<KitShowcasePage />)
    const forms = section("Forms & Controls")
    // The skipped second match is the password input, which has the same placeholder but its own
    // value.
    const [first, , decorated] = forms.getAllByPlaceholderText<HTMLInputElement>("Lorem ipsum...")
    fireEvent.change(first as HTMLInputElement, { target: { value: "Dolor" } })
    expect(decorated?.value).toBe("Dolor")
    fireEvent.click(forms.getByRole("button", { name: "Clear" }))
    expect([first?.value, decorated?.value]).toEqual(["", ""])

    const switches = forms.getAllByRole("switch")
    fireEvent.click(switches[1] as HTMLElement)
    expect(switches.map((element) => element.getAttribute("aria-checked"))).toEqual(["true", "true", "true"])
})

test("shows all removed badges again after a reset", () => {
    render(<KitShowcasePage />)
    // Query again on each call, because closed badges leave the page. An empty result is fine
    // here.
    const closers = () => section("Feedback & Tabs").queryAllByRole("button", { name: "Remove" })
    const texts = () => closers().map((button) => button.parentElement?.textContent)
    fireEvent.click(closers()[1] as HTMLElement)
    expect(texts()).toEqual(["Lorem", "Dolor"])
    // The list is read once before the loop, so removing badges doesn't disturb it.
    for (const button of closers()) fireEvent.click(button)

    // The toast buttons are called "Lorem" too, but come earlier in the section.
    const resetButton = section("Feedback & Tabs").getAllByRole("button", { name: "Lorem" }).at(-1) as HTMLElement
    fireEvent.click(resetButton)
    expect(texts()).toEqual(["Lorem", "Ipsum", "Dolor"])
    expect(resetButton.isConnected).toBe(false)
})
