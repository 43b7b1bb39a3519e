import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { isMainTabAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { renderWithPlugins } from "../render-with-plugins"
import { PluginTrayManager } from "./plugin-tray-manager"
import { pluginTrayActiveIdAtom, pluginTrayIconsAtom, pluginTrayRequestedAtom } from "./plugin-tray-state"

const user = userEvent.setup()
const server = createFakeServer()
const EVENTS = ["clicked", "opened", "render", "closed"] as const
const WHOLE_VISIT = ["opened", "render", "closed"]

beforeEach(() => {
    appStore.set(pluginTrayIconsAtom, [])
    appStore.set(pluginTrayRequestedAtom, null)
    appStore.set(pluginTrayActiveIdAtom, null)
    appStore.set(isMainTabAtom, true)
    appStore.set(serverStatusAtom, {})
    vi.stubGlobal("scrollTo", () => {})
})

async function draw({ pinned = [] as string[], width = 1024 } = {}) {
    vi.stubGlobal("innerWidth", width)
    server.replies["GET /extensions/plugin-settings"] = { pinnedTrayPluginIds: pinned }
    server.replies["GET /extensions/list/development"] = []
    const plugins = renderWithPlugins(
        <>
            <PluginTrayManager place="sidebar" />
            <PluginTrayManager place="top" />
        </>,
    )
    await waitFor(() =>
        expect(plugins.sentToPlugins("tray:list-icons")).toEqual([
            ["", {}],
            ["", {}],
        ]),
    )
    const show = (extensionId: string, tray: Partial<PluginTrayIconData> = {}) =>
        plugins.sendFromPlugin(extensionId, "tray:icon", {
            extensionId,
            extensionName: extensionId,
            withContent: true,
            ...tray,
        })
    return {
        ...plugins,
        show,
        /** Returns the tray events that a plugin has received. */
        getTrayEvents: (id: string) =>
            EVENTS.flatMap((name) => plugins.sentToPlugins(`tray:${name}`).flatMap(([to]) => (to === id ? name : []))),
    }
}

const openList = () => user.click(screen.getByRole("button", { name: /^Tray Plugins/ }))
const drawnText = { components: { type: "", id: "1", props: { item: "All quiet" } } }

test.each([
    ["a popover", false],
    ["a sheet", true],
])("a tray selected in the list opens as %s, and its icon disappears when the tray is closed", async (_, isDrawer) => {
    const { show, sendFromPlugin, getTrayEvents } = await draw()
    await show("bell", { isDrawer })
    await openList()
    await user.click(screen.getByRole("button", { name: "bell" }))
    await waitFor(() => expect(getTrayEvents("bell")).toEqual(["clicked", "opened", "render"]))
    await sendFromPlugin("clock", "tray:updated", drawnText)
    expect(screen.queryByText("All quiet")).toBeNull()
    await sendFromPlugin("bell", "tray:updated", drawnText)
    await screen.findByText("All quiet")

    act(() => screen.getByRole("dialog", { name: "bell" }).focus())
    await user.keyboard("{Escape}")
    await waitFor(() => expect(getTrayEvents("bell")).toEqual(["clicked", ...WHOLE_VISIT]))
    expect(screen.queryByRole("button", { name: "bell" })).toBeNull()
    expect(document.activeElement).toBe(screen.getByRole("button", { name: /^Tray Plugins/ }))
})

test("only one panel is open at a time", async () => {
    const { show, getTrayEvents } = await draw({ pinned: ["bell", "clock"] })
    await show("bell", { width: "20rem", iconUrl: "/bell.png" })
    await show("clock", { isDrawer: true })
    expect(document.querySelector("[data-plugin-tray-icon] img")?.getAttribute("src")).toBe("/bell.png")
    await user.click(await screen.findByRole("button", { name: "bell" }))
    await waitFor(() => expect(getTrayEvents("bell")).toContain("render"))
    expect(screen.getByRole("dialog", { name: "bell" }).style.width).toBe("20rem")
    await user.click(screen.getByRole("button", { name: "clock" }))
    await waitFor(() => expect(getTrayEvents("clock")).toEqual(["clicked", "opened", "render"]))
    expect(getTrayEvents("bell")).toEqual(["clicked", ...WHOLE_VISIT])
    await user.click(screen.getByRole("button", { name: "bell" }))
    await waitFor(() => expect(getTrayEvents("clock")).toEqual(["clicked", ...WHOLE_VISIT]))
})

test("in the main tab, a plugin can open its pinned tray, which stays closed after the plugin was reloaded", async () => {
    const { show, sendFromPlugin, getTrayEvents, push } = await draw({ pinned: ["bell"] })
    await show("bell")
    await screen.findByRole("button", { name: "bell" })
    await sendFromPlugin("bell", "tray:open", {})
    await waitFor(() => expect(getTrayEvents("bell")).toEqual(["opened", "render"]))
    expect(screen.getByRole("dialog", { name: "bell" })).toBeTruthy()
    await push("plugin-unloaded", "bell")
    await show("bell")
    expect(screen.queryByRole("dialog", { name: "bell" })).toBeNull()
})

test("a sheet requests its content whenever it opens, and closes with its button", async () => {
    const { show, getTrayEvents } = await draw({ pinned: ["clock"] })
    await show("clock", { isDrawer: true })
    const visit = async () => {
        await user.click(await screen.findByRole("button", { name: "clock" }))
        await user.click(await screen.findByRole("button", { name: "Close" }))
    }
    await visit()
    await waitFor(() => expect(getTrayEvents("clock")).toEqual(["clicked", ...WHOLE_VISIT]))
    await visit()
    await waitFor(() => expect(getTrayEvents("clock").filter((name) => name === "render")).toHaveLength(2))
})

test("a plugin can open and close only its own tray", async () => {
    const { show, sendFromPlugin, getTrayEvents, visit } = await draw()
    await show("bell")
    await sendFromPlugin("gull", "tray:open", { extensionId: "bell" })
    await sendFromPlugin("bell", "tray:open", { extensionId: "bell" })
    await sendFromPlugin("bell", "tray:open", { extensionId: "bell" })
    await waitFor(() => expect(getTrayEvents("bell")).toEqual(["clicked", "opened", "render"]))
    await sendFromPlugin("gull", "tray:close", { extensionId: "bell" })
    expect(screen.getByRole("dialog", { name: "bell" })).toBeTruthy()
    await sendFromPlugin("bell", "tray:close", { extensionId: "bell" })
    await waitFor(() => expect(getTrayEvents("bell")).toEqual(["clicked", ...WHOLE_VISIT]))

    await visit("/extensions")
    await sendFromPlugin("bell", "tray:open", { extensionId: "bell" })
    expect(screen.queryByRole("button", { name: "bell" })).toBeNull()
})

test("outside the main tab, plugins can open only unpinned trays", async () => {
    appStore.set(isMainTabAtom, false)
    const { show, sendFromPlugin, getTrayEvents } = await draw({ pinned: ["bell"] })
    await show("bell")
    await show("clock")
    await screen.findByRole("button", { name: "bell" })
    await sendFromPlugin("bell", "tray:open", {})
    await sendFromPlugin("clock", "tray:open", {})
    await waitFor(() => expect(getTrayEvents("clock")).toEqual(["clicked", "opened", "render"]))
    expect(getTrayEvents("bell")).toEqual([])
})

test("the plugin of a tray without a panel receives every click, including clicks in the list", async () => {
    const { show, getTrayEvents } = await draw()
    await show("lamp", { withContent: false })
    for (const clicks of [1, 2]) {
        await openList()
        const [choice] = screen.getAllByRole("button", { name: "lamp" }).slice(-1)
        await user.click(choice as HTMLElement)
        await waitFor(() => expect(getTrayEvents("lamp")).toEqual(Array(clicks).fill("clicked")))
    }

    for (const width of [800, 1024]) {
        vi.stubGlobal("innerWidth", width)
        fireEvent(window, new Event("resize"))
        await screen.findByRole("button", { name: /^(Tray Plugins|Plugin tray)/ })
    }
    expect(getTrayEvents("lamp")).toEqual(["clicked", "clicked"])
})

test("counts unpinned trays with a badge, and sorts the list by id", async () => {
    const { show, sendFromPlugin, push } = await draw({ pinned: ["ext1"] })
    for (let number = 12; number > 0; number--) await show(`ext${number}`, { badgeNumber: 1 })
    await show("ext2", { badgeNumber: 12 })
    const launcher = await screen.findByRole("button", { name: "Tray Plugins (11)" })
    expect(launcher.parentElement?.textContent).toBe("9+")
    await openList()
    const names = screen.getAllByRole("button", { name: /^ext/ }).map(({ textContent }) => textContent)
    expect(names.slice(-12, -9)).toEqual(["ext11", "ext212", "ext31"])

    await sendFromPlugin("ext2", "tray:badge-updated", { badgeNumber: 0, badgeIntent: "info" })
    await push("plugin-unloaded", "ext3")
    expect(screen.getByRole("button", { name: "Tray Plugins (9)" }).parentElement?.textContent).toBe("9")
})

test("pinning a tray keeps the pins that another device has added", async () => {
    const { show } = await draw({ pinned: ["gone", "bell", "gone"] })
    await show("bell")
    await show("clock")
    await openList()
    await user.click(await screen.findByRole("button", { name: "Unpin" }))
    const sent = () => server.events.filter((event) => event.startsWith("POST"))
    await waitFor(() => expect(sent()[0]).toContain('{"pinnedTrayPluginIds":["gone","gone"]}'))
    server.replies["GET /extensions/plugin-settings"] = { pinnedTrayPluginIds: ["bell", "of another device"] }
    await user.click(screen.getAllByRole("button", { name: "Pin" })[0] as HTMLElement)
    await waitFor(() => expect(sent()[1]).toContain('["bell","of another device","clock"]'))
})

test("shows no pin buttons until the server has sent the settings", async () => {
    server.refused.add("GET /extensions/plugin-settings")
    const { show } = await draw({ pinned: ["bell"] })
    await show("clock")
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    await openList()
    expect(screen.getByRole("button", { name: "clock" })).toBeTruthy()
    expect(screen.queryByRole("button", { name: "Pin" })).toBeNull()

    server.refused.clear()
    await user.keyboard("{Escape}")
    await openList()
    await user.click(await screen.findByRole("button", { name: "Pin" }))
    await waitFor(() => expect(server.events.join()).toContain('{"pinnedTrayPluginIds":["bell","clock"]}'))
})

test("in a narrow window, a plugin's request also opens the popover that contains the trays", async () => {
    const { show, sendFromPlugin, getTrayEvents } = await draw({ width: 390 })
    await show("bell")
    expect(document.querySelector("[data-plugin-sidebar-tray]")).toBeNull()
    await sendFromPlugin("bell", "tray:open", { extensionId: "bell" })
    await waitFor(() => expect(getTrayEvents("bell")).toEqual(["clicked", "opened", "render"]))
    vi.useFakeTimers()
    await sendFromPlugin("gull", "tray:close", { extensionId: "gull" })
    act(() => void vi.advanceTimersByTime(1000))
    expect(document.querySelector("[data-plugin-sidebar-tray]")).toBeTruthy()
    vi.useRealTimers()
    await sendFromPlugin("bell", "tray:close", { extensionId: "bell" })
    await waitFor(() => expect(document.querySelector("[data-plugin-sidebar-tray]")).toBeNull())
    expect(getTrayEvents("bell")).toEqual(["clicked", ...WHOLE_VISIT])
    await user.click(screen.getByRole("button", { name: "Tray Plugins" }))
    expect(document.querySelector("[data-plugin-sidebar-tray]")).toBeTruthy()

    vi.useFakeTimers()
    await sendFromPlugin("bell", "tray:close", { extensionId: "bell" })
    act(() => void vi.advanceTimersByTime(250))
    await sendFromPlugin("bell", "tray:open", { extensionId: "bell" })
    act(() => void vi.advanceTimersByTime(1000))
    expect(document.querySelector("[data-plugin-sidebar-tray]")).toBeTruthy()
    vi.useRealTimers()
})

test("renders nothing if the tray is disabled", async () => {
    appStore.set(serverStatusAtom, { disabledFeatures: ["PluginTray"] })
    const { show } = await draw()
    await show("bell")
    expect(screen.queryByRole("button")).toBeNull()
})
