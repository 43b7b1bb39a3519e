import { QueryClientProvider } from "@tanstack/react-query"
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { createStore, Provider } from "jotai"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { InSightData } from "@/core/records/video-core-messages"
import { queryClient } from "@/core/state/query-client"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { inSightDataAtom } from "../../state/in-sight"
import { InSightOverlay } from "./in-sight-overlay"
import { useInSight } from "./use-in-sight"

const server = createFakeServer()

function Opener() {
    const { toggleOpen } = useInSight()
    return (
        <button type="button" onClick={() => toggleOpen()}>
            Display Characters
        </button>
    )
}

function watchVideo({ isPlaying = true, covenaStatus = {} } = {}) {
    server.replies["GET /videocore/insight/character/7"] = { about: "Rows the last boat." }
    const video = document.createElement("video")
    video.tabIndex = 0
    document.body.append(video)
    let isPaused = !isPlaying
    vi.spyOn(video, "paused", "get").mockImplementation(() => isPaused)
    vi.spyOn(video, "pause").mockImplementation(() => {
        isPaused = true
    })
    vi.spyOn(video, "play").mockImplementation(async () => {
        isPaused = false
    })
    const store = createStore()
    store.set(videoCoreVideoElementAtom, video)
    store.set(covenaStatusAtom, covenaStatus)
    store.set(inSightDataAtom, {
        characters: [
            { mal_id: 7, name: "Haru Ito" },
            { mal_id: 8, name: "Nagi" },
        ],
    } as InSightData)
    render(
        <QueryClientProvider client={queryClient}>
            <Provider store={store}>
                <Opener />
                <InSightOverlay />
            </Provider>
        </QueryClientProvider>,
    )
    fireEvent.click(screen.getByText("Display Characters"))
    return { video, user: userEvent.setup() }
}

const names = () =>
    [...document.querySelectorAll("[data-vc-element=in-sight-character]")].map((card) => card.textContent)
const pressEscape = () => fireEvent.keyDown(document.activeElement ?? document.body, { key: "Escape" })

test.each([true, false])(
    "opening the panel pauses the video, and closing the panel restores the previous state (playing: %s)",
    (isPlaying) => {
        const { video } = watchVideo({ isPlaying })
        expect(video.paused).toBe(true)
        fireEvent.click(screen.getByRole("button", { name: "Close characters" }))
        expect(video.paused).toBe(!isPlaying)
    },
)

test("opening the panel doesn't pause the video for guests in a watch party", () => {
    const covenaStatus = {
        hostConnectionStatus: { peerId: "ren" },
        currentWatchPartySession: { participants: { ren: {} } },
    }
    expect(watchVideo({ covenaStatus }).video.paused).toBe(false)
})

test("Escape closes a character's details, then the panel, which returns the focus to the video", async () => {
    const { video, user } = watchVideo()
    await user.click(screen.getByRole("button", { name: /Haru Ito/ }))
    expect(await screen.findByText("Rows the last boat.")).toBeTruthy()
    pressEscape()
    await waitFor(() => expect(screen.queryByText("Rows the last boat.")).toBeNull())
    expect(screen.getByText("Characters")).toBeTruthy()
    pressEscape()
    expect(screen.queryByText("Characters")).toBeNull()
    await waitFor(() => expect(document.activeElement).toBe(video))
})

test("focuses the search field, which finds names regardless of case", async () => {
    const { user } = watchVideo()
    await user.keyboard("haRU")
    expect(names()).toEqual(["Haru Ito"])
    await user.keyboard("x")
    expect(names()).toEqual([])
    expect(screen.getByText("No results")).toBeTruthy()
})

test("the mouse wheel and dragging scroll the row of cards, and dragging doesn't open a card", async () => {
    watchVideo()
    const card = screen.getByRole("button", { name: /Haru Ito/ })
    const row = document.querySelector("[data-vc-element=in-sight-scroll-container]") as HTMLElement
    let left = 0
    Object.defineProperties(row, {
        scrollWidth: { value: 2000 },
        clientWidth: { value: 500 },
        // Browsers round the position.
        scrollLeft: {
            get: () => left,
            set: (value) => {
                left = Math.round(value)
            },
        },
    })
    fireEvent.wheel(row, { deltaY: 100 })
    await waitFor(() => expect(row.scrollLeft).toBe(120))
    fireEvent.mouseDown(card, { buttons: 1, clientX: 300 })
    fireEvent.mouseMove(card, { buttons: 1, clientX: 200 })
    expect(row.scrollLeft).toBe(270)
    fireEvent.mouseUp(card, { clientX: 200 })
    fireEvent.click(card)
    expect(card.dataset.state).toBe("closed")
    await act(() => new Promise((resolve) => setTimeout(resolve)))
    fireEvent.click(card)
    expect(card.dataset.state).toBe("open")
})
