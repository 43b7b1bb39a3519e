/*
 * Tests the whole palette through the keyboard, the mouse and the visible rows, on a test page
 * with a fake server. The tests share the app's real store, so state set by one must be reset
 * before the next. Most of them open the palette with a shortcut, enter an input and then check
 * the highlighted row, the address, the store or the requests that were sent.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { serverStatusAtom } from "@/core/state/server-status"
import {
    TOV_COMMAND_SHORTCUTS_DEFAULT,
    tovCommandInputAtom,
    tovCommandOpenAtom,
    tovCommandShortcutsAtom,
} from "@/core/state/tov-command"
import { tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import {
    mediaSelectionRequestAtom,
    selectedAnimeAtom,
    selectedMangaAtom,
} from "@/core/state/tov-command-media-selection"
import { issueRecorderOpenAtom, issueRecorderRecordingAtom } from "@/diagnostics/recorder/issue-recorder-state"
import { unhiddenSpoilerMediaAtom } from "@/entry/episodes/spoiler-hiding"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { TovCommand } from "./tov-command"

const server = createFakeServer()
/**
 * The setup also installs a clipboard stub, from which the logs test reads back the copied text.
 */
const user = userEvent.setup()

// Give lists a height, because they render only the rows near their viewport.
beforeEach(() => {
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(300)
})

// The store outlives each rendered page, so anything left here would leak into the next test.
// Closing the palette also empties its input.
afterEach(() => {
    appStore.set(tovCommandOpenAtom, false)
    appStore.set(tovCommandShortcutsAtom, TOV_COMMAND_SHORTCUTS_DEFAULT)
    appStore.set(serverStatusAtom, undefined)
    appStore.set(tovCommandInjectablesAtom, new Map())
    appStore.set(mediaPreviewModalAtom, undefined)
    appStore.set(libraryCollectionAtom, undefined)
    appStore.set(unhiddenSpoilerMediaAtom, {})
})

/**
 * Renders a plain text field beside the palette, so that a test can type outside of it. Without an
 * address, the page starts at "/".
 */
const showPage = (address?: string) =>
    renderOnTestPage(
        <Provider store={appStore}>
            <input aria-label="Notes" />
            <TovCommand />
        </Provider>,
        address,
    )

const findField = () => screen.findByPlaceholderText<HTMLInputElement>("Type a command or input...")
/**
 * A row's text is its label directly followed by its hint, with no space between them.
 */
const listRows = () => screen.getAllByRole("option").map((row) => row.textContent)
const anime = (id: number, romaji: string) => ({ id, title: { romaji, userPreferred: romaji } })
/**
 * The shape of a search reply. It accepts unknown values, so that a test can include a null entry.
 */
const page = (...media: unknown[]) => ({ Page: { media } })

/** Opens the palette and enters the input. */
async function enter(input: string) {
    // If the palette is already open, this "q" lands in its field, and the change event below
    // replaces it with the rest of the value.
    await user.keyboard("q")
    const field = await findField()
    // Waits for the focus, because opening the palette moves it and sets the cursor. Keys pressed
    // afterwards then reach the field.
    await waitFor(() => expect(document.activeElement).toBe(field))
    fireEvent.change(field, { target: { value: input } })
}

/**
 * Undefined if no row is highlighted, which is the state in which Enter must do nothing.
 */
const highlighted = () => screen.queryByRole("option", { selected: true })?.textContent

test("keeps what is typed right after the shortcut, and clears the input when the palette closes", async () => {
    await showPage()
    // The first "s" is the shortcut that opens the palette with "/search ". The "q" and "s" that
    // follow are typed before the field has the focus, and Backspace removes the last one, which
    // leaves "/search q".
    await user.keyboard("sqs{Backspace}")
    const field = await findField()
    expect(field.value).toBe("/search q")
    await waitFor(() => expect(document.activeElement).toBe(field))
    // Shows that focusing put the cursor at the end. If the text were selected, this key would
    // replace it.
    await user.keyboard("s")
    expect(field.value).toBe("/search qs")
    await user.keyboard("{Escape}")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    await user.keyboard("q")
    expect((await findField()).value).toBe("")
})

test("ignores shortcuts in text fields, and replaces the old shortcut when the user changes it", async () => {
    await showPage()
    // Both letters are shortcuts, yet here they must arrive as ordinary text.
    await user.type(screen.getByLabelText("Notes"), "qs")
    expect(screen.queryByRole("dialog")).toBeNull()
    expect(screen.getByLabelText<HTMLInputElement>("Notes").value).toBe("qs")

    // Takes the focus out of the text field, because shortcuts are ignored there.
    await user.click(document.body)
    // Replaces the shortcut "q" with "x", so "q" must stop working and "x" must open the palette.
    act(() => appStore.set(tovCommandShortcutsAtom, ["x", "meta+j"]))
    await user.keyboard("q")
    expect(appStore.get(tovCommandOpenAtom)).toBe(false)
    await user.keyboard("x")
    await findField()
})

/**
 * The history rows that close nearly every list. They are missing only if "/back" or "/forward" is
 * typed in full.
 */
const ENDS = ["Go back", "Go forward"]

// Each case gives an input, the exact rows in order and, if it matters, the page. "/ba" lists "Go
// back" twice, as a match and at the end. "/spoilers" offers nothing without an open anime, while
// on the page of anime 7 an unknown argument brings up both options.
test.each<[input: string, rows: string[], address?: string]>([
    [
        "/se",
        ["/searchSearch on AniList", "Go to:\u00a0 Settings/settings", "Go to:\u00a0 Advanced search/search", ...ENDS],
    ],
    ["/search", ["Go to:\u00a0 Advanced searchEnter", ...ENDS]],
    ["/settings now", ENDS],
    ["/d", ["/droptorrentDrop current torrentstream torrent", "Go to:\u00a0 Discover/discover", ...ENDS]],
    ["/logs", ["Copy current server logsEnter", ...ENDS]],
    ["/ba", ["Go back", ...ENDS]],
    ["/back", ["Go back"]],
    ["/spoilers", ENDS],
    ["/spoilers x", ["/spoilers oncurrent", "/spoilers offunhide spoilers for this anime", ...ENDS], "/entry?id=7"],
    ["/spoilers OF", ["/spoilers offunhide spoilers for this anime", ...ENDS], "/entry?id=7"],
])("%s lists %o", async (input, rows, address) => {
    await showPage(address)
    await enter(input)
    expect(listRows()).toEqual(rows)
})

test.each([
    ["/anime", false, "/entry?id=2"],
    ["/anime", true, "/offline/entry/anime?id=2"],
    ["/manga", false, "/manga/entry?id=2"],
    ["/library", false, "/entry?id=2"],
])("%s opens an entry of the user (offline: %s), and keeps the palette open", async (command, isOffline, address) => {
    // Decides the address of an anime entry: the same id opens under "/offline" if the server is
    // offline.
    appStore.set(serverStatusAtom, { isOffline })
    // Two entries, of which only the second matches, so the test also proves that the filter drops
    // the other one.
    const lists = [{ entries: [{ media: anime(1, "Mushi") }, { media: anime(2, "Tokage: Ame") }] }]
    if (command === "/anime") server.replies["GET /anilist/collection"] = { MediaListCollection: { lists } }
    if (command === "/manga") server.replies["GET /manga/collection"] = { lists }
    appStore.set(libraryCollectionAtom, command === "/library" ? { lists } : undefined)
    const { history } = await showPage()
    // The title is "Tokage: Ame", so the match has to ignore both case and the colon.
    await enter(`${command} tokage ame`)
    await screen.findByText("Tokage: Ame")
    expect(highlighted()).toContain("Tokage")
    expect(screen.queryByText("Mushi")).toBeNull()
    await user.keyboard("{Enter}")
    await waitFor(() => expect(history.location.href).toBe(address))
    // The field is still there but empty, because opening an entry keeps the palette open.
    expect((await findField()).value).toBe("")
})

test("Enter runs the row that matches the input, and does nothing if none matches", async () => {
    const { history } = await showPage()
    await enter("/settings")
    expect(highlighted()).toBe("Go to:\u00a0 SettingsEnter")
    await user.keyboard("{Enter}")
    await waitFor(() => expect(history.location.href).toBe("/settings"))
    // The emptied input is no longer a command, so the screens disappear and only the history rows
    // are left.
    await waitFor(() => expect(listRows()).toEqual(ENDS))
    expect(highlighted()).toBeUndefined()
    // Enter has no highlighted row to run, so the address must not change. The arrow key then
    // reaches "Go back" by hand.
    await user.keyboard("{Enter}{ArrowDown}")
    expect(history.location.href).toBe("/settings")
    expect(highlighted()).toBe("Go back")
    // A new input drops a highlight that was set by hand, so Enter can't run a row that has
    // nothing to do with the text.
    fireEvent.change(await findField(), { target: { value: "x" } })
    expect(highlighted()).toBeUndefined()

    // Typed in full, the command yields a matching row that Enter may run, unlike the row at the
    // end of the list.
    fireEvent.change(await findField(), { target: { value: "/back" } })
    await user.keyboard("{Enter}")
    await waitFor(() => expect(history.location.href).toBe("/"))
    fireEvent.change(await findField(), { target: { value: "/forward" } })
    await user.keyboard("{Enter}")
    await waitFor(() => expect(history.location.href).toBe("/settings"))
})

test("commands act on the server, the page and the anime that is open, and close the palette when they are done", async () => {
    // Replaces the real reload, so that the call can be counted and the test page survives.
    const reload = vi.spyOn(location, "reload").mockReturnValue()
    await showPage("/entry?id=7")
    await enter("/drop")
    // The click only completes "/drop" to "/droptorrent" in the input. The Enter that follows runs
    // the command itself.
    await user.click(await screen.findByRole("option", { name: /^\/droptorrent/ }))
    await user.keyboard("{Enter}")
    await waitFor(() => expect(server.events).toEqual(["POST /torrentstream/drop", "success: Torrent dropped"]))

    await enter("/spoilers off")
    await user.keyboard("{Enter}")
    // The key 7 is the id in the page's address, and true means that spoilers are shown.
    expect(appStore.get(unhiddenSpoilerMediaAtom)).toEqual({ 7: true })
    await enter("/reload")
    await user.keyboard("{Enter}")
    expect(reload).toHaveBeenCalledOnce()

    await enter("/issue")
    await user.keyboard("{Enter}")
    expect(appStore.get(issueRecorderOpenAtom)).toBe(true)
    await waitFor(() => expect(appStore.get(issueRecorderRecordingAtom)).toBe(true))
    // The shared cleanup doesn't cover the recorder's atoms, so they are reset here.
    appStore.set(issueRecorderOpenAtom, false)
    appStore.set(issueRecorderRecordingAtom, false)

    vi.stubGlobal("isSecureContext", true)
    server.replies["GET /logs/latest"] = "Started"
    await enter("/logs")
    await user.keyboard("{Enter}")
    await waitFor(async () => expect(await navigator.clipboard.readText()).toBe("Started"))
    expect((await findField()).value).toBe("")
})

test("a command that a page adds can keep the palette open and change its input", async () => {
    const next = {
        id: "next",
        value: "Choose",
        staysOpen: true,
        // Runs after the palette has emptied its input, so the "1" set here has to survive.
        onSelect: () => appStore.set(tovCommandInputAtom, "1"),
    }
    appStore.set(tovCommandInjectablesAtom, new Map([["screen", { items: [next] }]]))
    await showPage()
    await enter("choose")
    await user.keyboard("{Enter}")
    expect((await findField()).value).toBe("1")
})

test("a second Enter doesn't run a row of the page that the user is leaving", async () => {
    const played: string[] = []
    // The page has a row of its own that would be highlighted for an empty input, which is what
    // the second Enter could hit by mistake.
    appStore.set(tovCommandInjectablesAtom, new Map([["episodes", { items: [toEpisode("5", played)] }]]))
    const { history } = await showPage()
    await enter("/settings")
    // The first Enter opens the settings and empties the input. The second arrives while the
    // episode row is listed, and must not play it.
    await user.keyboard("{Enter}{Enter}")
    await waitFor(() => expect(history.location.href).toBe("/settings"))
    expect(listRows()).toContain("Episode 5")
    expect(played).toEqual([])

    // Typing lifts the block: "5" matches the episode, and Enter plays it.
    await user.keyboard("5{Enter}")
    expect(played).toEqual(["5"])
})

// Searches twice with different replies. Between them, the old row is still visible, but neither
// Enter nor a click may open it.
test("shows the previous results during a new search, but doesn't let the user select them", async () => {
    server.replies["POST /anilist/list-anime"] = page(anime(1, "Mushi"))
    const { history } = await showPage()
    await enter("/search mushi")
    await screen.findByText("Mushi")
    await waitFor(() => expect(highlighted()).toContain("Mushi"))

    server.replies["POST /anilist/list-anime"] = page(anime(2, "Tsuru"))
    fireEvent.change(await findField(), { target: { value: "/search tsuru" } })
    // Checked right after the change, before the new search has begun, so the row is disabled
    // because the debounced text is out of date.
    expect(highlighted()).toBeUndefined()
    await user.keyboard("{Enter}")
    await user.click(screen.getByText("Mushi"))
    expect(history.location.href).toBe("/")

    // Once the new reply is in, its row is highlighted and can be opened.
    await screen.findByText("Tsuru")
    await waitFor(() => expect(highlighted()).toContain("Tsuru"))
    await user.keyboard("{Enter}")
    await waitFor(() => expect(history.location.href).toBe("/entry?id=2"))
})

test('"Preview" on a search result opens the preview instead of the page', async () => {
    server.replies["POST /anilist/list-anime"] = page(anime(1, "Mushi"))
    const { history } = await showPage()
    await enter("/search mushi")
    await user.click(await screen.findByRole("button", { name: "Preview" }))
    // The preview button lies inside the row, so its click must not select the row as well, which
    // would change the address.
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 1, type: "anime" })
    expect(history.location.href).toBe("/")
})

test("keeps the same row highlighted when the screen registers its rows again", async () => {
    const played: string[] = []
    // Builds new item objects on each call, as a page does when it renders again. Only the ids
    // stay the same.
    const register = () =>
        appStore.set(
            tovCommandInjectablesAtom,
            new Map([["episodes", { items: ["12", "1", "2"].map((number) => toEpisode(number, played)) }]]),
        )
    await showPage()
    act(register)
    await enter("")
    // With an empty input and nothing run yet, the first registered row is highlighted.
    expect(highlighted()).toBe("Episode 12")
    await user.keyboard("{ArrowDown}")
    expect(highlighted()).toBe("Episode 1")
    // The highlight was moved by hand, so a new registration must not send it back to the first
    // row.
    act(register)
    expect(highlighted()).toBe("Episode 1")

    // "Episode 12" contains a 2 as well and comes first, but the row whose number is exactly 2 has
    // to win.
    fireEvent.change(await findField(), { target: { value: "2" } })
    expect(highlighted()).toBe("Episode 2")
    // Holds Enter down for three keydown events. The episode must still be played only once.
    await user.keyboard("{Enter>3/}")
    expect(played).toEqual(["2"])
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

/**
 * Uses the number as id too, so that rows registered again count as the same ones.
 */
const toEpisode = (number: string, played: string[]) => ({
    id: number,
    value: `Episode ${number}`,
    number,
    onSelect: () => played.push(number),
})

test.each([
    ["/anime mush", "GET /anilist/collection", "Your anime could not be loaded"],
    ["/manga mush", "GET /manga/collection", "Your manga could not be loaded"],
])("%s reports that the collection failed to load, and Enter retries", async (input, request, failure) => {
    const lists = [{ entries: [{ media: anime(1, "Mushi") }] }]
    // One reply serves both cases: manga reads the lists at the top level, anime reads them from
    // the nested object.
    server.replies[request] = { lists, MediaListCollection: { lists } }
    // Makes the request fail although a reply is set, so clearing the refusals is enough for the
    // retry to succeed.
    server.refused.add(request)
    await showPage()
    await enter(input)
    await screen.findByText(failure)
    server.refused.clear()
    // The retry row is highlighted by itself, so Enter reaches it without leaving the input.
    await user.keyboard("{Enter}")
    await screen.findByText("Mushi")
})

test("reports a failed search until the input changes, and Enter retries", async () => {
    const FAILURE = "The results could not be loaded"
    server.refused.add("POST /anilist/list-anime")
    server.replies["POST /anilist/list-anime"] = page(anime(1, "Mushi"))
    await showPage()
    await enter("/search mush")
    await screen.findByText(FAILURE)
    // A new input has to remove the old failure at once, before its own search has run and failed
    // too.
    fireEvent.change(await findField(), { target: { value: "/search mushi" } })
    expect(screen.queryByText(FAILURE)).toBeNull()

    await screen.findByText(FAILURE)
    server.refused.clear()
    // Retries the second search, which now finds its reply.
    await user.keyboard("{Enter}")
    await screen.findByText("Mushi")
})

test("while a screen requests an anime or a manga, passes it the selected one instead of opening its page, and ignores the other type", async () => {
    // The null entry checks that gaps in a reply are skipped and don't break the list.
    server.replies["POST /anilist/list-anime"] = page(anime(1, "Mushi"), null)
    server.replies["POST /manga/anilist/list"] = page(anime(2, "Tsuru"))
    const { history } = await showPage()
    await user.keyboard("q")
    // Set only after the palette has been opened, because closing it clears the request, as the
    // end of this test shows.
    appStore.set(mediaSelectionRequestAtom, "anime")
    await enter("/search manga tsuru")
    // The row is a manga while an anime is requested, so the click must have no effect.
    await user.click(await screen.findByText("Tsuru"))
    expect(appStore.get(selectedAnimeAtom)).toBeNull()
    // With the request changed to manga, the same visible row becomes selectable and its media is
    // passed on.
    act(() => appStore.set(mediaSelectionRequestAtom, "manga"))
    await user.click(screen.getByText("Tsuru"))
    expect(appStore.get(selectedMangaAtom)?.id).toBe(2)
    appStore.set(selectedMangaAtom, null)
    appStore.set(mediaSelectionRequestAtom, "anime")

    await enter("/search mushi")
    await user.click(await screen.findByText("Mushi"))
    expect(appStore.get(selectedAnimeAtom)?.id).toBe(1)
    // Neither selection opened a page.
    expect(history.location.href).toBe("/")

    appStore.set(selectedAnimeAtom, null)
    // Closing the palette withdraws the request, and from then on results open their pages again.
    await user.keyboard("{Escape}")
    await waitFor(() => expect(appStore.get(mediaSelectionRequestAtom)).toBeNull())
    await enter("/search mushi")
    await user.click(await screen.findByText("Mushi"))
    await waitFor(() => expect(history.location.href).toBe("/entry?id=1"))
    await enter("/search manga tsuru")
    await user.click(await screen.findByText("Tsuru"))
    await waitFor(() => expect(history.location.href).toBe("/manga/entry?id=2"))
})
