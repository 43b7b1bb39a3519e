import { screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { MarketplaceExtensions } from "./marketplace-extensions"

const server = createFakeServer()

test("shows no install buttons until the installed extensions are known", async () => {
    server.replies["GET /extensions/marketplace"] = ["Kites", "Bells"].map((name) => ({
        id: name,
        name,
        type: "plugin",
    }))
    server.replies["POST /extensions/all"] = { extensions: [{ id: "Bells" }] }
    server.refused.add("POST /extensions/all")
    await renderOnTestPage(<MarketplaceExtensions />)
    const retry = await screen.findByRole("button", { name: "Retry" })
    expect(screen.queryByRole("button", { name: /^Install/ })).toBeNull()
    server.refused.clear()
    await userEvent.click(retry)
    await screen.findByRole("button", { name: "Install Kites" })
    await screen.findByRole("button", { name: "Installed" })
})
