/*
 * Covers the text and the Reload button of the loading screen, and the check that a gradient has
 * as many stops as colors.
 */
import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { AnimatedGradientBackground } from "./animated-gradient-background"
import { LoadingScreen } from "./loading-screen"

test("a loading screen shows the Reload button only if `refetch` is set", async () => {
    // Replaced so that the click is only recorded and the test page isn't really reloaded.
    const reload = vi.spyOn(window.location, "reload").mockReturnValue()
    const { container, rerender } = render(<LoadingScreen />)
    // Trimmed because a space is rendered after each word, including the last.
    expect(container.textContent?.trim()).toBe("T o v a r i n")
    expect(screen.queryByRole("button")).toBeNull()

    // The function passed here only makes the button appear; the click is expected to reload the
    // page.
    rerender(<LoadingScreen title="" refetch={vi.fn()} />)
    expect(container.textContent?.trim()).toBe("Reload")
    await userEvent.click(screen.getByRole("button", { name: "Reload" }))
    expect(reload).toHaveBeenCalledOnce()
})

test("a gradient throws if it has more colors than stops", () => {
    vi.spyOn(console, "error").mockReturnValue()
    // Six stops are passed without colors, so they are compared with the seven default colors.
    expect(() => render(<AnimatedGradientBackground gradientStops={[10, 20, 30, 40, 50, 60]} />)).toThrow(
        /same length\.\n {5}Received gradientColors length: 7,\n {5}gradientStops length: 6$/,
    )
})
