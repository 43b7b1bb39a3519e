import { render, screen } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { reportFailedQuery } from "../api/failure-toasts"
import { toast } from "../browser/toast"
import { ClientProviders } from "./client-providers"

test("toasts show in their order, those from before their place was loaded, too", async () => {
    toast.error("The server is away")
    render(<ClientProviders>Page</ClientProviders>)
    toast.success("It is back")
    await screen.findByText("It is back")
    const texts = [...document.querySelectorAll("[data-sonner-toast]")].map((element) => element.textContent)
    expect(texts).toEqual(["It is back", "The server is away"])
})

test("queries that fail alike share one toast", async () => {
    vi.spyOn(console, "error").mockReturnValue()
    render(<ClientProviders>Page</ClientProviders>)
    for (const query of ["first", "second"]) reportFailedQuery(new Error(query))
    toast.info("After them")
    await screen.findByText("After them")
    expect(screen.getAllByText("Unknown error")).toHaveLength(1)
})
