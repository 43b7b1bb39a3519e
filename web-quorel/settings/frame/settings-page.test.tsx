import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { toast } from "@/core/browser/toast"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { settingsSelectedTabAtom } from "@/core/state/settings-tab"
import { SettingsPage } from "./settings-page"

const server = createFakeServer()
const SAVE = "PATCH /settings"

const STORED = {
    updatedAt: "1",
    mediaPlayer: { host: "127.0.0.1", defaultPlayer: "vlc", vlcPort: 8080, mpcPort: 13579 },
    torrent: { qbittorrentPort: 8081 },
}

afterEach(() => {
    appStore.set(settingsSelectedTabAtom, "tovarin")
    appStore.set(serverStatusAtom, undefined)
})

async function open(tab: string, status: ServerStatus = { settings: STORED }, address = "/settings") {
    // A server that has nothing yet.
    server.replies = new Proxy(server.replies, {
        has: () => true,
        get: (replies, request: string) => replies[request] ?? (/^GET .*\/settings$/.test(request) ? {} : null),
    })
    appStore.set(serverStatusAtom, status)
    appStore.set(settingsSelectedTabAtom, tab)
    return await renderOnTestPage(<SettingsPage />, address)
}

const showStatus = (status: ServerStatus) => act(async () => appStore.set(serverStatusAtom, status))
const field = (label: string) => screen.findByLabelText<HTMLInputElement>(label)
const type = async (label: string, value: string) => fireEvent.change(await field(label), { target: { value } })
const toggle = (label: string) => fireEvent.click(screen.getByLabelText(label))
const save = () => fireEvent.click(screen.getAllByRole("button", { name: "Save" }).at(-1) as HTMLElement)
const hasUnsavedChanges = () => !!screen.queryByText("You have unsaved changes.")

test("no tab begins with unsaved changes, though the server lacks half of its settings", async () => {
    await open("tovarin", { settings: { library: { libraryPath: "/anime" }, torrent: null } })
    const tabs = screen.getAllByRole("tab")
    expect(tabs.length).toBeGreaterThan(15)
    for (const tab of tabs) {
        fireEvent.mouseDown(tab)
        await waitFor(() => expect(document.querySelector("[role=tabpanel]")?.textContent).not.toBe(""))
        for (const section of document.querySelectorAll("h3 > [aria-expanded=false]")) fireEvent.click(section)
        expect([tab.textContent, hasUnsavedChanges()]).toEqual([tab.textContent, false])
    }
})

test("a setting that was saved elsewhere shows up beside what is edited here, and both are kept", async () => {
    await open("media-player")
    await type("Host", "mine")
    await showStatus({
        settings: { ...STORED, updatedAt: "2", mediaPlayer: { ...STORED.mediaPlayer, vlcUsername: "theirs" } },
    })
    expect((await field("Username")).value).toBe("theirs")
    expect((await field("Host")).value).toBe("mine")
    expect(hasUnsavedChanges()).toBe(true)

    save()
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
    const sent = server.events.find((event) => event.startsWith(SAVE))?.slice(SAVE.length) ?? ""
    expect(JSON.parse(sent).mediaPlayer).toMatchObject({ host: "mine", vlcUsername: "theirs" })
})

test("what is edited during a save stays unsaved, and a refused save keeps everything", async () => {
    await open("media-player")
    await type("Host", "first")
    save()
    await type("Username", "second")
    await waitFor(() => expect(server.events.join()).toContain("Settings saved"))
    expect((await field("Username")).value).toBe("second")
    expect(hasUnsavedChanges()).toBe(true)

    server.refused.add(SAVE)
    save()
    await waitFor(() => expect(server.events.at(-1)).toContain("error"))
    expect((await field("Username")).value).toBe("second")
    expect(hasUnsavedChanges()).toBe(true)
})

test("a spoiler switch stays as it was set while the settings are saved before it", async () => {
    server.replies[SAVE] = { settings: { ...STORED, updatedAt: "2" } }
    await open("tovarin")
    const label = "Hide anime spoilers"
    await screen.findByLabelText(label)
    toggle(label)
    save()
    const isOn = () => screen.getByLabelText(label).getAttribute("aria-checked")
    await waitFor(() => expect(appStore.get(serverStatusAtom)?.settings?.updatedAt).toBe("2"))
    expect(isOn()).toBe("true")
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
    expect(isOn()).toBe("true")
})

test("a setting out of sight that stops the save is named, with its tab", async () => {
    const { qbittorrentPort: _, ...torrent } = STORED.torrent
    await open("media-player", { settings: { ...STORED, torrent } })
    await type("Host", "mine")
    save()
    await waitFor(() =>
        expect(toast.error).toHaveBeenCalledExactlyOnceWith("qBittorrent's port has no valid value", {
            description: "Torrent Client",
        }),
    )
    expect(server.events.join()).not.toContain(SAVE)
})

test("a link chooses a tab, and the address keeps only the rest", async () => {
    const { history } = await open("tovarin", undefined, "/settings?tab=discord&x=1")
    await screen.findByText("Configure Discord rich presence settings")
    await waitFor(() => expect(history.location.href).toBe("/settings?x=1"))
    expect(appStore.get(settingsSelectedTabAtom)).toBe("discord")
})

test("the arrow keys go through the list of tabs as it stands: down when it is a column", async () => {
    await open("tovarin")
    const tab = (name: string) => screen.getByRole("tab", { name })
    act(() => tab("App").focus())
    fireEvent.keyDown(tab("App"), { key: "ArrowDown" })
    await waitFor(() => expect(document.activeElement).toBe(tab("User Interface")))
    expect(appStore.get(settingsSelectedTabAtom)).toBe("ui")
})
