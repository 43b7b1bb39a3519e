import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from "@tanstack/react-router"
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { TOV_COMMAND_SHORTCUTS_DEFAULT, tovCommandShortcutsAtom } from "@/core/state/tov-command"
import { renderWithPlugins } from "../render-with-plugins"
import { PluginCommandPalettes } from "./plugin-command-palettes"
import { pluginCommandPalettesAtom } from "./plugin-command-palettes-atom"

const user = userEvent.setup()
const EVENTS = ["opened", "render", "input", "item-selected", "closed"] as const

beforeEach(() => appStore.set(pluginCommandPalettesAtom, []))

async function draw(isSuspended = false) {
    const history = createMemoryHistory()
    const router = createRouter({
        history,
        routeTree: createRootRoute({ component: () => <PluginCommandPalettes isSuspended={isSuspended} /> }),
    })
    const plugins = renderWithPlugins(<RouterProvider router={router} />)
    await waitFor(() => expect(plugins.sentToPlugins("command-palette:list")).toEqual([["", {}]]))
    return {
        ...plugins,
        report: () =>
            EVENTS.flatMap((name) => plugins.sentToPlugins(`command-palette:${name}`).map((event) => [name, ...event])),
    }
}

test("a shortcut opens a palette, whose plugin sends the items and is notified about the selected one", async () => {
    const { sendFromPlugin, report, push } = await draw()
    await sendFromPlugin("tailor", "command-palette:info", { keyboardShortcut: "alt+k", placeholder: "What to sew?" })
    await sendFromPlugin("butcher", "command-palette:info", { keyboardShortcut: "alt+b" })
    fireEvent.keyDown(document.body, { key: "k", altKey: true })
    const field = await screen.findByPlaceholderText<HTMLInputElement>("What to sew?")
    await waitFor(() =>
        expect(report()).toEqual([
            ["opened", "tailor", {}],
            ["render", "tailor", {}],
        ]),
    )

    const button = { type: "button", id: "1", props: { label: "A coat", onClick: "sew" } }
    const items = [
        { id: 1, value: "Socks", label: "Some socks", heading: "For winter", filterType: "includes" as const },
        { id: 2, value: "Coat", components: button, filterType: "includes" as const },
        { id: 3, value: "Coat", label: "Another one", filterType: "includes" as const },
    ]
    await sendFromPlugin("tailor", "command-palette:updated", { items, placeholder: "What else?" })
    await sendFromPlugin("butcher", "command-palette:updated", { items: [] })
    await push("plugin", { type: "command-palette:updated", extensionId: "tailor", payload: { items: "A hat" } })
    expect(field.placeholder).toBe("What else?")
    expect(screen.getByText("For winter")).toBeTruthy()
    await waitFor(() => expect(screen.getByRole("option", { selected: true }).textContent).toBe("Some socks"))

    await sendFromPlugin("tailor", "command-palette:set-input", { value: "coa" })
    await sendFromPlugin("tailor", "command-palette:get-input", {})
    await waitFor(() => expect(screen.getByRole("option", { selected: true }).textContent).toBe("A coat"))
    await user.keyboard("{Enter}")
    await waitFor(() =>
        expect(report().slice(2)).toEqual([
            ["input", "tailor", { value: "coa" }],
            ["item-selected", "tailor", { itemId: 2 }],
        ]),
    )

    await push("plugin-unloaded", "tailor")
    expect(screen.queryByRole("dialog")).toBeNull()
})

test("a plugin opens and closes its palette, and closing clears the input", async () => {
    const { sendFromPlugin, report } = await draw()
    await sendFromPlugin("tailor", "command-palette:info", {})
    await sendFromPlugin("tailor", "command-palette:open", {})
    await user.type(await screen.findByRole("combobox"), "coat")
    await sendFromPlugin("tailor", "command-palette:get-input", {})
    await waitFor(() => expect(report().at(-1)).toEqual(["input", "tailor", { value: "coat" }]))
    await sendFromPlugin("tailor", "command-palette:close", {})
    await waitFor(() => expect(report().at(-1)).toEqual(["closed", "tailor", {}]))

    await sendFromPlugin("tailor", "command-palette:open", {})
    expect((await screen.findByRole<HTMLInputElement>("combobox")).value).toBe("")
    await user.keyboard("{Escape}")
    expect(screen.queryByRole("dialog")).toBeNull()
})

test("a plugin can't use the shortcut of the client's own palette", async () => {
    const { sendFromPlugin } = await draw()
    for (const keyboardShortcut of ["alt+k", "q", "meta+j"]) {
        await sendFromPlugin("tailor", "command-palette:info", { keyboardShortcut })
        await sendFromPlugin("butcher", "command-palette:info", {
            keyboardShortcut: keyboardShortcut.replace("alt+k", "q"),
        })
    }
    expect(appStore.get(pluginCommandPalettesAtom)).toMatchObject([
        { extensionId: "tailor", keyboardShortcut: "alt+k" },
    ])
    act(() => appStore.set(tovCommandShortcutsAtom, ["alt+k", "q"]))
    fireEvent.keyDown(document.body, { key: "k", altKey: true })
    expect(screen.queryByRole("dialog")).toBeNull()
    appStore.set(tovCommandShortcutsAtom, TOV_COMMAND_SHORTCUTS_DEFAULT)
})

test("while plugins are suspended, their palettes can't be opened, and unloaded plugins lose theirs", async () => {
    const { sendFromPlugin, push } = await draw(true)
    await sendFromPlugin("tailor", "command-palette:info", { keyboardShortcut: "alt+k" })
    expect(appStore.get(pluginCommandPalettesAtom)).toHaveLength(1)
    fireEvent.keyDown(document.body, { key: "k", altKey: true })
    expect(screen.queryByRole("dialog")).toBeNull()
    await push("plugin-unloaded", "tailor")
    expect(appStore.get(pluginCommandPalettesAtom)).toEqual([])
})
