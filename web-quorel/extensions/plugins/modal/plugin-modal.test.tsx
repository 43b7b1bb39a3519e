import { fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test } from "vitest"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { isMainTabAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { renderWithPlugins } from "../render-with-plugins"
import { useTrayClicks } from "../screen/tray-clicks"
import { usePluginsSuspended } from "../screen/use-plugins-suspended"
import { PluginTrayIcon } from "../tray/plugin-tray-icon"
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

    await sendFromPlugin("tailor", "modal:updated", {
        action: "open",
        title: "A coat",
        description: "Made to measure",
        components,
    })
    await user.type(await screen.findByLabelText("Size"), "XL")
    await sendFromPlugin("tailor", "modal:updated", { title: "A wide coat" })
    expect(screen.getByRole("dialog", { name: "A wide coat", description: "Made to measure" })).toBeTruthy()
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

test("a form keeps its fields when the plugin sends others, until the plugin resets the form", async () => {
    const { sendFromPlugin } = renderWithPlugins(<PluginModal extensionId="tailor" />)
    const show = (label: string) => {
        const fields = [{ id: "1", name: "size", type: "input", label }]
        const components = [{ type: "form", id: "1", props: { name: "order", fields } }]
        return sendFromPlugin("tailor", "modal:updated", { action: "open", components })
    }
    await show("Chest")
    await screen.findByLabelText("Chest")
    await show("Waist")
    expect(screen.getByLabelText("Chest")).toBeTruthy()
    await sendFromPlugin("tailor", "form:reset", { formName: "order" })
    await screen.findByLabelText("Waist")
})

const trayIcon = { extensionId: "tailor", extensionName: "Tailor" } as PluginTrayIconData

function Page() {
    const isSuspended = usePluginsSuspended()
    useTrayClicks(isSuspended)
    return (
        <>
            <PluginTrayIcon trayIcon={trayIcon} isPinned place="sidebar" />
            <PluginModal extensionId="tailor" isSuspended={isSuspended} />
        </>
    )
}

test("on the extensions page, a plugin's dialog closes, and opens only after a click in the plugin's tray", async () => {
    const { sendFromPlugin, visit } = renderWithPlugins(<Page />)
    const open = () => sendFromPlugin("tailor", "modal:updated", { action: "open", title: "A coat" })
    await open()
    expect(await screen.findByRole("dialog")).toBeTruthy()
    await visit("/extensions")
    expect(screen.queryByRole("dialog")).toBeNull()
    await open()
    expect(screen.queryByRole("dialog")).toBeNull()

    const click = new MouseEvent("click", { bubbles: true })
    // Clicks that scripts generate don't count.
    Object.defineProperty(click, "isTrusted", { value: true })
    fireEvent(screen.getByRole("button", { name: "Tailor" }), click)
    await open()
    expect(screen.getByRole("dialog")).toBeTruthy()
    await user.keyboard("{Escape}")
    await open()
    expect(screen.queryByRole("dialog")).toBeNull()
})

test("only the main tab shows a plugin's dialog", async () => {
    appStore.set(isMainTabAtom, false)
    const { sendFromPlugin } = renderWithPlugins(<PluginModal extensionId="tailor" />)
    await sendFromPlugin("tailor", "modal:updated", { action: "open", title: "A coat" })
    expect(screen.queryByRole("dialog")).toBeNull()
})
