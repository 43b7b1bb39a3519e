import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { clientIdAtom, WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { ManualProgressTrackingModal } from "../tracking/manual-progress-tracking-modal"
import { ManualProgressTrackingButton } from "../tracking/progress-tracking-button"
import { useMediastreamFilePath } from "./device-playback-settings"
import { MedialinksPage } from "./medialinks-page"
import { useExternalPlayerLink } from "./use-external-player-link"

const server = createFakeServer()
const open = vi.fn()

beforeEach(() => {
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    vi.stubGlobal("open", open)
    appStore.set(clientIdAtom, "client")
})
afterEach(() => open.mockReset())

test.each(["/medialinks", "/medialinks?id=7"])(
    "%s redirects to the home page if the anime doesn't exist",
    async (address) => {
        server.replies["GET /library/anime-entry/7"] = null
        const { history } = await renderOnTestPage(<MedialinksPage />, address)
        await waitFor(() => expect(history.location.pathname).toBe("/"))
    },
)

const toEpisode = (number: number, type = "main") => ({
    type,
    episodeNumber: number,
    progressNumber: number,
    displayTitle: `${type} ${number}`,
    localFile: { path: `/${type}${number}.mkv` },
})
const toUrl = (path: string) => `http://127.0.0.1:43211/api/v1/mediastream/file?path=${btoa(path)}`
const toLink = (type: string, number: number, subtitles = "") =>
    `player:Hyouka ${number}|${subtitles && toUrl(subtitles)}|${toUrl(`/${type}${number}.mkv`)}`
const getRequests = () => server.events.filter((event) => event.includes("/playback-manager/"))
const toTrackingStart = (episodeNumber: number) =>
    `POST /playback-manager/manual-tracking/start {"mediaId":7,"episodeNumber":${episodeNumber},"clientId":"client"}`

/** Opens the page as `usePlayMediaFile` does after a click on a file. */
async function openPage(file?: string) {
    server.replies["GET /library/anime-entry/7"] = {
        mediaId: 7,
        media: { id: 7, title: { userPreferred: "Hyouka" } },
        listData: { progress: 1 },
        episodes: [toEpisode(1, "special"), toEpisode(1), toEpisode(2)],
    }
    const subtitles = { main1: [{ path: "/main1.ass" }], main2: [], special1: [] }
    for (const [name, files] of Object.entries(subtitles)) {
        server.replies[`GET /mediastream/local-subtitles?path=${btoa(`/${name}.mkv`)}`] = files
    }
    const settings = server.render(useExternalPlayerLink)
    const selection = server.render(() => useMediastreamFilePath(7))
    act(() => {
        settings.current.setExternalPlayerLink("player:{mediaTitle} {episodeNumber}|{subtitleUrl}|{url}")
        settings.current.setEncodePath(true)
        if (file) selection.current.setFilePath(file)
    })
    const socket = new FakeWebSocket("ws://server")
    const { unmount } = await renderOnTestPage(
        <WebsocketContext value={socket.asSocket()}>
            <MedialinksPage />
            <ManualProgressTrackingModal />
            <ManualProgressTrackingButton />
        </WebsocketContext>,
        "/medialinks?id=7",
    )
    return { socket, unmount }
}

test("opens each file once in the external player, even after a double click, and tracks the progress of main episodes", async () => {
    const { unmount } = await openPage("/main1.mkv")
    const opened = [toLink("main", 1, "/main1.ass")]
    const expectOpened = () => waitFor(() => expect(open.mock.calls.map(([link]) => link)).toEqual(opened))
    await expectOpened()
    const watched = [...document.querySelectorAll<HTMLElement>("[data-is-watched=true]")]
    expect(watched.map(({ dataset }) => dataset.title)).toEqual(["main 1", "special 1"])

    unmount()
    await openPage()
    for (const [type, number] of [
        ["special", 1],
        ["main", 2],
    ] as const) {
        await userEvent.dblClick(await screen.findByRole("button", { name: `${type} ${number}` }))
        opened.push(toLink(type, number))
        await expectOpened()
    }
    await waitFor(() => expect(getRequests()).toEqual([1, 2].map(toTrackingStart)))
})

test("opens only the last file that the user has selected while the server looks for subtitles", async () => {
    await openPage()
    await screen.findByRole("button", { name: "main 1" })
    for (const name of ["main 1", "main 2", "main 2"]) fireEvent.click(screen.getByRole("button", { name }))
    await waitFor(() => expect(getRequests()).toContain(toTrackingStart(2)))
    expect(open.mock.calls).toEqual([[toLink("main", 2), "_blank"]])
})

test("can open the same episode again after the user has set up an external player", async () => {
    const settings = server.render(useExternalPlayerLink)
    await openPage()
    act(() => settings.current.setExternalPlayerLink(""))
    const episode = await screen.findByRole("button", { name: "main 2" })
    await userEvent.click(episode)
    expect(server.events).toContain("warning: External player link is not set.")
    act(() => settings.current.setExternalPlayerLink("player:{url}"))
    await userEvent.click(episode)
    await waitFor(() => expect(open).toHaveBeenCalledExactlyOnceWith(`player:${toUrl("/main2.mkv")}`, "_blank"))
})

test("while an external player is open, lets the user update the progress, open the video again and stop tracking", async () => {
    const { socket } = await openPage("/main1.mkv")
    await waitFor(() => expect(open).toHaveBeenCalledOnce())
    const payload = { mediaTitle: "Hyouka", episodeNumber: 1, mediaTotalEpisodes: 22 }
    await act(async () => socket.push({ type: "playback-manager-manual-tracking-playback-state", payload }))
    await screen.findByText("Episode 1")
    await userEvent.click(screen.getByRole("button", { name: "Open in external player" }))
    expect(open.mock.calls[1]).toEqual(open.mock.calls[0])

    await userEvent.click(screen.getByRole("button", { name: "Close" }))
    await userEvent.click(await screen.findByText("Currently watching"))
    server.events = []
    await userEvent.click(await screen.findByRole("button", { name: "Update progress now" }))
    await waitFor(() => expect(getRequests()).toEqual(["POST /playback-manager/sync-current-progress"]))
    const stop = screen.getByRole<HTMLButtonElement>("button", { name: "Stop" })
    await waitFor(() => expect(stop.disabled).toBe(false))
    await userEvent.click(stop)
    await waitFor(() => expect(screen.queryByText("Currently watching")).toBeNull())
    expect(screen.queryByRole("dialog")).toBeNull()
    expect(getRequests()).toContain("POST /playback-manager/manual-tracking/cancel")
})
