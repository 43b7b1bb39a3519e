import { QueryClientProvider } from "@tanstack/react-query"
import { render, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider as StoreProvider } from "jotai"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { GettingStartedWizard } from "./getting-started-wizard"

const push = vi.hoisted(() => vi.fn())
vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({ push }) }))

const server = createFakeServer()

function showWizard(os = "linux") {
    render(
        <StoreProvider store={appStore}>
            <QueryClientProvider client={queryClient}>
                <GettingStartedWizard status={{ os }} />
            </QueryClientProvider>
        </StoreProvider>,
    )
    return userEvent.setup()
}

test("x", async () => {
    const user = showWizard()
    await user.click(screen.getByRole("button", { name: "Media Player" }))
    await user.click(await screen.findByRole("combobox", { name: /Desktop Media Player/ }))
    await user.click(await screen.findByRole("option", { name: "VLC" }))
    const port = await screen.findByLabelText("Port")
    await user.clear(port)
    await user.click(screen.getByRole("button", { name: "Features" }))
    await user.click(await screen.findByRole("button", { name: "Launch Tovarin" }))
    const again = await screen.findByLabelText("Port")
    console.log((again as HTMLInputElement).value, again.getAttribute("aria-invalid"), document.activeElement === again)
    expect(server.events).toEqual([])
})
