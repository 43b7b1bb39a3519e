import { render, screen } from "@testing-library/react"
import { expect, test } from "vitest"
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
