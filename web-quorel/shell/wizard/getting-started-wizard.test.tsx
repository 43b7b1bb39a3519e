/*
 * Plays through the setup wizard as a user would, and checks above all which values a launch sends
 * to `POST /start`. The helpers open the wizard for a given operating system, jump to its last
 * step and read the sent payload. The router is replaced by a mock, so navigation is only
 * recorded. Several tests cover launches that must not go through, where the wizard has to keep
 * the input and lead back to the field in question.
 */
import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import type { GettingStartedPayload } from "@/core/state/settings-form"
import { chooseOption } from "@/ui/fields/choose-option"
import { ignoreStrayClicks } from "@/ui/foundation/stray-clicks"
import { GettingStartedWizard } from "./getting-started-wizard"
import { WelcomeScreen } from "./welcome-screen"

/**
 * Vitest moves `vi.mock` calls above the imports. `vi.hoisted` moves this function along with
 * them, so that the mocked router can refer to it.
 */
const push = vi.hoisted(() => vi.fn())
vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({ push }) }))
// Disable animations, so that steps change immediately.
vi.mock("@/ui/foundation/reduced-motion", () => ({ prefersReducedMotion: () => true, useReducedMotion: () => true }))
// Plain text would show up in the body's text, which the first test expects to be empty after a
// launch.
vi.mock("@/ui/feedback/loading-screen", () => ({ LoadingScreen: () => "Loading" }))

const server = createFakeServer()

// The mock's recorded calls and the app's store are shared by all tests, so both must be reset.
afterEach(() => {
    push.mockClear()
    appStore.set(serverStatusAtom, undefined)
})

/**
 * `os` is the server's system, not the browser's. It decides which players are offered and which
 * paths are suggested.
 */
function openWizard(os = "linux") {
    renderWithServerEvents(<GettingStartedWizard status={{ os }} />)
    const user = userEvent.setup()
    const press = (name: string) => user.click(screen.getByRole("button", { name }))
    return {
        user,
        press,
        async launch() {
            // The step indicator leads straight to the last step, so this works from any step and
            // skips those between.
            await press("Features")
            // The button has this name on the last step, so wait until that step is reached.
            await user.click(await screen.findByRole("button", { name: "Launch Tovarin" }))
        },
    }
}

/**
 * Returns the body of the first launch, or `undefined` if none was sent. Tests rely on the latter
 * to show that a launch was blocked.
 */
const getSentPayload = (): GettingStartedPayload | undefined => server.getBodies("POST /start")[0]

test("a launch without any input sends the suggested values and opens the home page", async () => {
    // The reply needs `settings`. Without them, the wizard would neither store the status nor
    // disappear.
    const status = { settings: { library: {} } }
    server.replies["POST /start"] = status
    const wizard = openWizard()
    await wizard.launch()

    await waitFor(() => expect(appStore.get(serverStatusAtom)).toEqual(status))
    expect(push).toHaveBeenCalledExactlyOnceWith("/")
    expect(document.body.textContent).toBe("")
    // Compares only the fields listed here. The paths are the suggestions for Linux, the default
    // system of `openWizard`.
    expect(getSentPayload()).toMatchObject({
        library: {
            libraryPath: "",
            torrentProvider: "",
            enableManga: true,
            enableOnlinestream: false,
            enableWatchContinuity: true,
            updateChannel: "github",
        },
        mediaPlayer: {
            host: "127.0.0.1",
            defaultPlayer: "mpv",
            vlcPort: 8080,
            vlcPath: "/usr/bin/vlc",
            mpcPort: 13579,
            mpvSocket: "/tmp/mpv_socket",
        },
        torrent: {
            defaultTorrentClient: "qbittorrent",
            qbittorrentHost: "127.0.0.1",
            qbittorrentPort: 8081,
            qbittorrentPath: "/usr/bin/qbittorrent",
            transmissionPort: 9091,
        },
        anilist: { enableAdultContent: true },
        discord: { enableRichPresence: false },
        enableTorrentStreaming: true,
        enableTranscode: false,
        debridProvider: "none",
    })
})

test("a launch sends the torrent client and the features that the user has chosen", async () => {
    const wizard = openWizard()
    await wizard.press("Downloading")
    await chooseOption("Client", "Transmission")
    await wizard.user.type(await screen.findByLabelText("Username"), "aki")
    await wizard.press("Features")
    // Each click reverses a suggested value. Manga, for example, starts as `true` and is sent as
    // `false`, while transcoding goes from `false` to `true`.
    for (const feature of [/^Manga/, /^NSFW/, /^Online Streaming/, /^Discord/, /^Transcoding/, /^Torrent Streaming/]) {
        await wizard.user.click(await screen.findByRole("checkbox", { name: feature }))
    }
    await wizard.launch()
    await waitFor(() =>
        expect(getSentPayload()).toMatchObject({
            library: { enableManga: false, enableOnlinestream: true },
            torrent: { defaultTorrentClient: "transmission", transmissionUsername: "aki" },
            anilist: { enableAdultContent: false },
            discord: { enableRichPresence: true },
            enableTorrentStreaming: false,
            enableTranscode: true,
        }),
    )
})

test("a failed launch keeps the input, including the API key of a service that is no longer selected", async () => {
    server.refused.add("POST /start")
    const wizard = openWizard()
    await wizard.press("Debrid Service")
    await chooseOption("Debrid Service", "TorBox")
    await wizard.user.type(await screen.findByLabelText("API Key"), "secret")
    await chooseOption("Debrid Service", "None")
    expect(screen.queryByLabelText("API Key")).toBeNull()
    await wizard.launch()

    await waitFor(() => expect(server.events.at(-1)).toBe("error: Error: refused"))
    // The form loses the focus while it's hidden during the request, so the wizard has to put it
    // back on the launch button.
    await waitFor(() => expect(document.activeElement?.textContent).toBe("Launch Tovarin"))
    // Hiding the key's field doesn't remove its value from the form, so the key is sent together
    // with the provider `none`.
    expect(getSentPayload()).toMatchObject({ debridProvider: "none", debridApiKey: "secret" })
    await wizard.press("Debrid Service")
    await chooseOption("Debrid Service", "TorBox")
    expect((await screen.findByLabelText<HTMLInputElement>("API Key")).value).toBe("secret")
})

test("a launch with an empty port returns to that field without sending anything", async () => {
    const wizard = openWizard()
    await wizard.press("Media Player")
    await chooseOption("Desktop Media Player", "VLC")
    await wizard.user.clear(await screen.findByLabelText("Port"))
    await wizard.launch()

    // The error came up on the last step, so finding this field shows that the wizard went back to
    // the media player step.
    const port = await screen.findByLabelText<HTMLInputElement>("Port")
    expect(port.value).toBe("")
    expect(screen.getByText("Enter a number")).toBeDefined()
    await waitFor(() => expect(document.activeElement).toBe(port))
    // Enter submits the form, but before the last step a valid submit only moves on to the next
    // one.
    await wizard.user.keyboard("9{Enter}")
    await screen.findByText("qBittorrent Settings")
    // Neither the blocked launch nor the change of step may reach the server.
    expect(server.events).toEqual([])
    await wizard.launch()
    await waitFor(() => expect(getSentPayload()?.mediaPlayer).toMatchObject({ defaultPlayer: "vlc", vlcPort: 9 }))
})

test('a double click on "Next" skips no step', async () => {
    // Without this guard, the second click could hit the same button again and move on by two
    // steps.
    ignoreStrayClicks()
    const { user } = openWizard()
    await user.dblClick(screen.getByRole("button", { name: "Next" }))
    expect(screen.getByRole("button", { current: "step" }).textContent).toContain("Media Player")
})

test("a launch with a missing folder returns to that field", async () => {
    // This is the server's answer to the check whether the library folder exists.
    server.replies["POST /directory-selector"] = { exists: false }
    const wizard = openWizard()
    const path = "Anime Library Path"
    await wizard.user.type(await screen.findByLabelText(path), "/nowhere")
    await wizard.press("Next")
    await wizard.launch()
    await screen.findByText("/nowhere does not exist")
    expect(screen.getByLabelText<HTMLInputElement>(path).value).toBe("/nowhere")
    expect(getSentPayload()).toBeUndefined()

    // The server would still report a missing folder, so this launch shows that an empty path is
    // accepted without that check.
    await wizard.user.clear(screen.getByLabelText(path))
    await wizard.launch()
    await waitFor(() => expect(getSentPayload()?.library).toMatchObject({ libraryPath: "" }))
})

test("an empty port of a player that is no longer selected doesn't block the launch", async () => {
    const wizard = openWizard()
    await wizard.press("Media Player")
    await chooseOption("Desktop Media Player", "VLC")
    await wizard.user.clear(await screen.findByLabelText("Port"))
    // `Next` gets past the empty port, so the field is still empty when the user comes back and
    // selects another player.
    await wizard.press("Next")
    await screen.findByText("qBittorrent Settings")
    await wizard.press("Previous")
    await chooseOption("Desktop Media Player", "MPV (Recommended)")
    await wizard.launch()
    // Selecting MPV hides the port and resets it, so the suggested 8080 is sent although the user
    // had cleared the field.
    await waitFor(() => expect(getSentPayload()?.mediaPlayer).toMatchObject({ defaultPlayer: "mpv", vlcPort: 8080 }))
})

// Each row holds the server's system, the players in the order offered, the start of the help text
// and a pattern for the suggested VLC path.
test.each([
    ["linux", ["MPV (Recommended)", "VLC"], /^MPV is recommended/, /^.usr.bin/],
    ["windows", ["MPV (Recommended)", "VLC", "MPC-HC"], /^MPV is recommended/, /^C:.*exe$/],
    ["darwin", ["MPV (Recommended)", "VLC", "IINA"], /^Both MPV and IINA/, /^.Applications/],
])("for a server on %s, offers the players %j, and suggests a path", async (os, players, help, path) => {
    const wizard = openWizard(os)
    await wizard.press("Media Player")
    expect(await screen.findByText(help)).toBeDefined()
    await wizard.user.click(screen.getByRole("combobox", { name: "Desktop Media Player" }))
    expect((await screen.findAllByRole("option")).map(({ textContent }) => textContent)).toEqual(players)
    // VLC is offered on all three systems, so its path field can be checked for each.
    await wizard.user.click(screen.getByRole("option", { name: "VLC" }))
    expect((await screen.findByLabelText<HTMLInputElement>("VLC Executable Path")).value).toMatch(path)
})

test("the welcome screen logs the user in with a token", async () => {
    renderWithServerEvents(<WelcomeScreen />)
    await userEvent.type(screen.getByLabelText("Enter the token"), "secret{Tab}{Enter}")
    // The token travels in the fragment, the part after `#`, which browsers leave out of requests.
    await waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith("/auth/callback#access_token=secret"))
})
