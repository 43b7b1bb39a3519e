/*
 * Exercises the settings page against a fake server: choosing tabs, editing fields, saving, and
 * the handling of the URL. `open` puts a status on the server and in the page, selects a tab and
 * renders the page. The small helpers then edit fields, press buttons and read which requests were
 * sent. Edits and the selected tab live in the app-wide store, so tests can unmount the page or
 * switch tabs and still find them.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, onTestFinished, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { settingsSelectedTabAtom } from "@/core/state/settings-tab"
import { settingsEditsAtom } from "./settings-edits"
import { SettingsPage } from "./settings-page"

const server = createFakeServer()
const SAVE = "PATCH /settings"

const STORED = {
    updatedAt: "1",
    mediaPlayer: { host: "127.0.0.1", defaultPlayer: "vlc", vlcPort: 8080, mpcPort: 13579 },
    torrent: { qbittorrentPort: 8081 },
}

// The store outlives the rendered page. Without this reset, one test's selected tab, status and
// unsaved edits would carry over into the next.
afterEach(() => {
    appStore.set(settingsSelectedTabAtom, "tovarin")
    appStore.set(serverStatusAtom, undefined)
    appStore.set(settingsEditsAtom, {})
})

async function open(tab: string, status: ServerStatus = { settings: STORED }, address = "/settings") {
    // Return no data for requests without a prepared reply.
    server.replies = new Proxy(server.replies, {
        // Reports every request as prepared, so that an `in` check succeeds and `get` decides the
        // reply.
        has: () => true,
        // Prepared replies come first. Otherwise, a GET request whose path ends in `/settings`
        // gets an empty object and everything else gets null, such as `PATCH /settings`. There is
        // no `set` trap, so replies assigned later still reach the wrapped object.
        get: (replies, request: string) => replies[request] ?? (/^GET .*\/settings$/.test(request) ? {} : null),
    })
    // The status and the tab are set before rendering, so the page starts with them instead of
    // changing to them.
    showStatus(status)
    appStore.set(settingsSelectedTabAtom, tab)
    return await renderOnTestPage(<SettingsPage />, address)
}

/** Sets the status both on the server and in the page. */
function showStatus(status: ServerStatus): void {
    server.replies["GET /status"] = status
    // Some tests call this while the page is open, so `act` has to flush the renders that the new
    // status causes.
    act(() => appStore.set(serverStatusAtom, status))
}

const field = (label: string) => screen.findByLabelText<HTMLInputElement>(label)
const type = async (label: string, value: string) => fireEvent.change(await field(label), { target: { value } })
const toggle = (label: string) => fireEvent.click(screen.getByLabelText(label))
/**
 * A tab with unsaved changes has two Save buttons, its own and the one in the bar. The last one in
 * the document is pressed.
 */
const save = () => fireEvent.click(screen.getAllByRole("button", { name: "Save" }).at(-1) as HTMLElement)
/**
 * A string has to match the tab's whole accessible name. A tab with the unsaved mark has a longer
 * name, so it needs a pattern such as `/^Discord/`.
 */
const choose = (tab: string | RegExp) => fireEvent.mouseDown(screen.getByRole("tab", { name: tab }))
/**
 * Returns the first body that was sent, not the latest. The empty object stands for "nothing was
 * saved", which some tests check for.
 */
const readSent = () => server.getBodies(SAVE)[0] ?? {}
/**
 * The mark adds to the accessible name but not to the text content, so the result holds plain
 * labels such as "Discord".
 */
const listMarked = (role: string) =>
    screen.queryAllByRole(role, { name: /Unsaved changes$/ }).map((element) => element.textContent)
const hasUnsavedChanges = () => !!screen.queryByText("You have unsaved changes.")

test("no tab starts with unsaved changes, even if the server lacks some settings", async () => {
    await open("tovarin", { settings: { library: { libraryPath: "/anime" }, torrent: null } })
    const tabs = screen.getAllByRole("tab")
    // Keeps the loop below from passing just because few or no tabs were rendered. The list has 17
    // tabs.
    expect(tabs.length).toBeGreaterThan(15)
    for (const tab of tabs) {
        fireEvent.mouseDown(tab)
        // Panels are loaded on demand, so the panel can be empty at first. Checking it at that
        // point would prove nothing.
        await waitFor(() => expect(document.querySelector("[role=tabpanel]")?.textContent).not.toBe(""))
        // The fields of a closed section aren't rendered, so each section is opened to let its
        // fields take part in the check.
        for (const section of document.querySelectorAll("h3 > [aria-expanded=false]")) fireEvent.click(section)
        // The label is part of the comparison only so that a failure shows which tab caused it.
        expect([tab.textContent, hasUnsavedChanges()]).toEqual([tab.textContent, false])
    }
})

test("shows a setting that another device has saved, and keeps local edits of other settings", async () => {
    await open("media-player")
    await type("Host", "mine")
    // The new status adds a username and keeps the old host. The Username field has no local edit,
    // so it must follow the server, while Host must keep "mine".
    showStatus({
        settings: { ...STORED, updatedAt: "2", mediaPlayer: { ...STORED.mediaPlayer, vlcUsername: "theirs" } },
    })
    expect((await field("Username")).value).toBe("theirs")
    expect((await field("Host")).value).toBe("mine")
    expect(hasUnsavedChanges()).toBe(true)

    save()
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
    expect(readSent().mediaPlayer).toMatchObject({ host: "mine", vlcUsername: "theirs" })
})

test("each tab keeps its own edits, and saves only those", async () => {
    const { unmount } = await open("media-player")
    await type("Host", "mine")
    choose("Discord")
    fireEvent.click(await screen.findByLabelText("Enable"))
    expect(listMarked("tab")).toEqual(["Desktop Media Player", "Discord"])

    // Unmounting discards the form itself, so the edits found afterwards can only come from the
    // store.
    unmount()
    await open("discord")
    expect((await screen.findByLabelText("Enable")).getAttribute("aria-checked")).toBe("true")
    save()
    await waitFor(() => expect(listMarked("tab")).toEqual(["Desktop Media Player"]))
    expect(readSent()).toMatchObject({ discord: { enableRichPresence: true }, mediaPlayer: { host: "127.0.0.1" } })

    choose(/^Desktop Media Player/)
    expect((await field("Host")).value).toBe("mine")
    fireEvent.click(screen.getByRole("button", { name: "Reset" }))
    expect((await field("Host")).value).toBe("127.0.0.1")
    expect(listMarked("tab")).toEqual([])
})

test("saving two tabs at once keeps the changes of both, and those of another device", async () => {
    await open("media-player")
    // Another device has saved these settings, and the page hasn't been notified.
    let kept: ServerStatus = { settings: { ...STORED, discord: { richPresenceHideTovarinRepositoryButton: true } } }
    // This replaces the proxy that `open` has installed, so from here on only these two requests
    // have a reply.
    server.replies = {
        "GET /status": kept,
        // A getter, because the reply depends on the body that was just sent. It turns that body
        // into the stored status, so the next `GET /status` returns it as well.
        get [SAVE]() {
            kept = { settings: server.getBodies(SAVE).at(-1) }
            this["GET /status"] = kept
            return kept
        },
    }
    await type("Host", "mine")
    save()
    choose("Discord")
    fireEvent.click(await screen.findByLabelText("Enable"))
    // The first save hasn't been awaited, so both can be under way together. If the second one
    // started from an outdated status, it would overwrite the host.
    save()
    await waitFor(() =>
        expect(server.events.filter((event) => event.startsWith("success"))).toEqual([
            "success: Settings saved",
            "success: Settings saved",
        ]),
    )
    // `kept` is the last body sent. It must hold the edits of both tabs and the Discord setting
    // that only the server knew about.
    expect(kept.settings).toMatchObject({
        mediaPlayer: { host: "mine" },
        discord: { enableRichPresence: true, richPresenceHideTovarinRepositoryButton: true },
    })
    expect(listMarked("tab")).toEqual([])
})

test("changes made during a save stay unsaved, and a failed save keeps all changes", async () => {
    await open("media-player")
    await type("Host", "first")
    save()
    // This edit comes after the first save was started, so the success message must not clear it.
    await type("Username", "second")
    await waitFor(() => expect(server.events.join()).toContain("Settings saved"))
    expect((await field("Username")).value).toBe("second")
    expect(hasUnsavedChanges()).toBe(true)

    // The second half repeats the save with a server that refuses it. The username must survive
    // this too.
    server.refused.add(SAVE)
    save()
    await waitFor(() => expect(server.events.at(-1)).toContain("error"))
    expect((await field("Username")).value).toBe("second")
    expect(hasUnsavedChanges()).toBe(true)
})

test("a spoiler switch keeps its new state during and after saving", async () => {
    server.replies[SAVE] = { settings: { ...STORED, updatedAt: "2" } }
    await open("tovarin")
    const label = "Hide anime spoilers"
    await screen.findByLabelText(label)
    toggle(label)
    // The two switches are saved in separate steps: this one with the server's settings, and the
    // spoiler switch with the theme afterwards.
    toggle("Do not fetch updates")
    save()
    const isOn = () => screen.getByLabelText(label).getAttribute("aria-checked")
    // The new `updatedAt` shows that the first step's reply has arrived, while the theme may still
    // be unsaved. The switch must not jump back in between.
    await waitFor(() => expect(appStore.get(serverStatusAtom)?.settings?.updatedAt).toBe("2"))
    expect(isOn()).toBe("true")
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
    expect(isOn()).toBe("true")
})

test("marks a closed section that has unsaved changes, reports its invalid field, and saves even if the server lacks other tabs' settings", async () => {
    await open("media-player", { settings: { ...STORED, torrent: null } })
    const user = userEvent.setup()
    await user.clear(await field("Port"))
    const section = screen.getByRole("button", { name: /^VLC/ })
    fireEvent.click(section)
    // Closing the section removes its fields from the page, so the error below has to be found
    // without a rendered Port field.
    await waitFor(() => expect(screen.queryByLabelText("Port")).toBeNull())
    expect(listMarked("button")).toEqual(["VLC"])
    save()
    await waitFor(() => expect(server.events).toEqual(["error: VLC's port has no valid value"]))

    fireEvent.click(section)
    await user.type(await field("Port"), "9000")
    save()
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
    // The page was opened with `torrent: null`, so the port 8081 can't come from the server's
    // status. It has to be filled in from the form's defaults.
    expect(readSent()).toMatchObject({ mediaPlayer: { vlcPort: 9000 }, torrent: { qbittorrentPort: 8081 } })
})

test("a directory that doesn't exist prevents saving, unless the server has already stored its path", async () => {
    server.replies["POST /directory-selector"] = { exists: false }
    await open("library", { settings: { ...STORED, library: { libraryPath: "/asleep" } } })
    fireEvent.click(await screen.findByRole("button", { name: "Add directory" }))
    await type("Directory", "/nowhere")
    save()
    await screen.findByText("/nowhere does not exist")
    expect((await field("Directory")).value).toBe("/nowhere")
    expect(readSent()).toEqual({})

    fireEvent.click(screen.getByRole("button", { name: "Remove directory" }))
    toggle("Refresh library on startup")
    save()
    await waitFor(() => expect(hasUnsavedChanges()).toBe(false))
    // The lookup reports every path as missing, including "/asleep". This path is accepted only
    // because the server already stores it.
    expect(readSent().library).toMatchObject({ libraryPath: "/asleep", refreshLibraryOnStart: true })
})

/** Delays the server's directory lookups until the returned function is called. */
function holdLookUps(): () => void {
    // The promise below runs its callback at once, so `release` already holds the real function
    // when it is returned.
    let release = () => {}
    // All lookups wait for the same promise. One call releases them together, and later lookups
    // are no longer held.
    const isReleased = new Promise<void>((resolve) => {
        release = resolve
    })
    // Wraps the `fetch` in place at the time of the call, so released lookups are answered as they
    // would have been before.
    const answer = fetch
    vi.stubGlobal("fetch", async (url: string, init: RequestInit) => {
        // Only directory lookups wait. Other requests, such as the save itself, pass straight
        // through.
        if (url.endsWith("/directory-selector")) await isReleased
        return answer(url, init)
    })
    return release
}

/**
 * The new row comes last, so the last "Directory" field is the one to fill in.
 */
async function addDirectory(path: string) {
    fireEvent.click(await screen.findByRole("button", { name: "Add directory" }))
    fireEvent.change(screen.getAllByLabelText("Directory").at(-1) as HTMLElement, { target: { value: path } })
}
const listDirectories = () => screen.getAllByLabelText<HTMLInputElement>("Directory").map(({ value }) => value)

test("changes made while directories are checked stay unsaved, even if the user opens another tab", async () => {
    await open("library")
    const answerLookUps = holdLookUps()
    await addDirectory("/manga")
    toggle("Refresh library on startup")
    save()
    // At the time of the save, the form held "/manga" and the switch was on. Now "/novels" is
    // added and the switch is turned off, while the lookup is still held.
    await addDirectory("/novels")
    toggle("Refresh library on startup")
    choose("App")
    // Waits until the form is gone, so that the save has to finish without it.
    await waitFor(() => expect(screen.queryByLabelText("Directory")).toBeNull())

    server.replies[SAVE] = {
        settings: { ...STORED, updatedAt: "2", library: { libraryPaths: ["/manga"], refreshLibraryOnStart: true } },
    }
    answerLookUps()
    await waitFor(() => expect(appStore.get(serverStatusAtom)?.settings?.updatedAt).toBe("2"))
    expect(readSent().library).toMatchObject({ libraryPaths: ["/manga"], refreshLibraryOnStart: true })
    choose(/^Local Anime Library/)
    await screen.findAllByLabelText("Directory")
    expect(listDirectories()).toEqual(["/manga", "/novels"])
    // The server now stores the switch as on, but the user turned it off after saving, so the
    // later choice must win.
    expect(screen.getByLabelText("Refresh library on startup").getAttribute("aria-checked")).toBe("false")
    expect(hasUnsavedChanges()).toBe(true)
})

test("a form that is reopened during its directory check can't be saved or reset until the check ends, and then reports the invalid directory", async () => {
    server.replies["POST /directory-selector"] = { exists: false }
    await open("library")
    const answerLookUps = holdLookUps()
    await addDirectory("/nowhere")
    save()
    choose("App")
    await waitFor(() => expect(screen.queryByLabelText("Directory")).toBeNull())
    choose(/^Local Anime Library/)
    await screen.findAllByLabelText("Directory")
    const areBlocked = () =>
        screen.getAllByRole<HTMLButtonElement>("button", { name: /^(Save|Reset)$/ }).map(({ disabled }) => disabled)
    // The three buttons are the tab's own Save, and Reset and Save in the bar.
    expect(areBlocked()).toEqual([true, true, true])

    answerLookUps()
    await waitFor(() => expect(areBlocked()).toEqual([false, false, false]))
    expect(server.events).toContain("error: An additional library directory has no valid value")
    expect(listDirectories()).toEqual(["/nowhere"])
    expect(readSent()).toEqual({})
})

test('opens the tab that the "tab" parameter names, and removes only this parameter from the URL', async () => {
    const { history } = await open("tovarin", undefined, "/settings?tab=discord&x=1")
    await screen.findByText("Configure Discord rich presence settings")
    // The parameter is removed only after a delay, so the URL has to be polled.
    await waitFor(() => expect(history.location.href).toBe("/settings?x=1"))
    expect(appStore.get(settingsSelectedTabAtom)).toBe("discord")
})

test('a user who leaves the page before the "tab" parameter is removed isn\'t taken back', async () => {
    // Only the timeout functions are faked, and their clock also advances by itself, so that
    // waiting for elements still works.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"], shouldAdvanceTime: true })
    onTestFinished(() => void vi.useRealTimers())
    const { history } = await open("tovarin", undefined, "/settings?tab=discord")
    await act(async () => history.push("/manga"))
    // Runs the timer that would remove the parameter, if it is still pending. It would replace
    // "/manga" with "/settings".
    await act(() => vi.runAllTimersAsync())
    expect(history.location.href).toBe("/manga")
})

test("the down arrow key selects the next tab if the tab list is a column, and shows the tab from its top", async () => {
    await open("tovarin")
    window.scrollTo(0, 1500)
    const tab = (name: string) => screen.getByRole("tab", { name })
    act(() => tab("App").focus())
    // This key works because the page makes the tabs vertical in windows that aren't narrow, which
    // includes the test's window.
    fireEvent.keyDown(tab("App"), { key: "ArrowDown" })
    await waitFor(() => expect(document.activeElement).toBe(tab("User Interface")))
    expect(appStore.get(settingsSelectedTabAtom)).toBe("ui")
    expect(window.scrollY).toBe(0)
})
