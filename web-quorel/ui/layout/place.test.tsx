import { fireEvent, render, screen } from "@testing-library/react"
import { test, vi } from "vitest"
import { screenPlace } from "./place"

test("a screen whose code fails to load says so, and loads it again on request", async () => {
    const log = vi.spyOn(console, "error").mockReturnValue()
    const load = vi.fn(async () => () => "Welcome")
    load.mockRejectedValueOnce(new Error("Failed to fetch"))
    const Screen = screenPlace(load)

    render(<Screen />)
    await screen.findByText("Failed to fetch")
    fireEvent.click(screen.getByRole("button", { name: "Retry" }))
    await screen.findByText("Welcome")
    log.mockRestore()
})
