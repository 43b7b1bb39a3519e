import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test } from "vitest"
import { isMainTabAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { renderWithPlugins } from "../render-with-plugins"
import { PluginModal } from "./plugin-modal"

const user = userEvent.setup()

beforeEach(() => appStore.set(isMainTabAtom, true))

test("a plugin opens, updates and closes its dialog, and is notified when the user closes it", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(<PluginModal extensionId="tailor" />)
    const components = [
        { type: "input", id: "1", props: { label: "Size" } },
        { type: "button", id: "2", props: { onClick: "measure" } },
    ]
    await sendFromPlugin("tailor", "modal:updated", { title: "Too early" })
    await sendFromPlugin("butcher", "modal:updated", { action: "open", title: "Ham" })
    expect(screen.queryByRole("dialog")).toBeNull()

    await sendFromPlugin("tailor", "modal:updated", { action: "open", title: "A coat", components })
    await user.type(await screen.findByLabelText("Size"), "XL")
    await sendFromPlugin("tailor", "modal:updated", { title: "A wide coat" })
    expect(screen.getByRole("dialog", { name: "A wide coat" })).toBeTruthy()
    expect(screen.getByLabelText<HTMLInputElement>("Size").value).toBe("XL")
    await user.click(screen.getByText("Button"))
    await waitFor(() =>
        expect(sentToPlugins("handler:triggered")).toEqual([["tailor", { handlerName: "measure", event: {} }]]),
    )

    await sendFromPlugin("tailor", "modal:updated", { action: "close" })
    expect(screen.queryByRole("dialog")).toBeNull()
    await sendFromPlugin("tailor", "modal:updated", { action: "open" })
    await user.keyboard("{Escape}")
    expect(screen.queryByRole("dialog")).toBeNull()
    await waitFor(() => expect(sentToPlugins("modal:closed")).toEqual([["tailor", {}]]))
})

test("only the main tab shows a plugin's dialog", async () => {
    appStore.set(isMainTabAtom, false)
    const { sendFromPlugin } = renderWithPlugins(<PluginModal extensionId="tailor" />)
    await sendFromPlugin("tailor", "modal:updated", { action: "open", title: "A coat" })
    expect(screen.queryByRole("dialog")).toBeNull()
})
