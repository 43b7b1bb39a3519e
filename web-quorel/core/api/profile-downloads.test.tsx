/*
 * Runs the three profile hooks against a stubbed `fetch` and checks the requested addresses, the
 * file names and the toasts. Saving files and opening tabs are mocked, so the tests only see what
 * those functions were given.
 */
import { act } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { openTab } from "../browser/open-tab"
import { saveFile } from "../browser/save-file"
import { createFakeServer } from "./fake-server"
import { useGetCPUProfile, useGetGoRoutineProfile, useGetMemoryProfile } from "./profile-downloads"

vi.mock("../browser/save-file")
vi.mock("../browser/open-tab")

const server = createFakeServer()
const fetched = vi.fn()
let status: number

beforeEach(() => {
    vi.clearAllMocks()
    // Only `Date` is faked, which fixes the time in the file names while real timers keep running.
    // Month 0 is January.
    vi.useFakeTimers({ now: Date.UTC(2025, 0, 31, 12, 34, 56, 789), toFake: ["Date"] })
    status = 200
    // Reads `status` at each call, so a test can switch to failures halfway. Each call needs a new
    // `Response`, because a body can be read only once.
    vi.stubGlobal("fetch", async (url: string) => {
        fetched(new URL(url).pathname + new URL(url).search)
        return new Response("profile", { status })
    })
})

test("saves a profile to a file whose name contains the type and time", async () => {
    const profiles = server.render(() => ({ memory: useGetMemoryProfile(), cpu: useGetCPUProfile() }))
    await act(() => profiles.current.memory.mutateAsync({}))
    await act(() => profiles.current.memory.mutateAsync({ profileType: "allocs" }))
    // A duration of 0 counts as not given, so 30 seconds are requested.
    await act(() => profiles.current.cpu.mutateAsync({ duration: 0 }))
    expect(fetched.mock.calls.flat()).toEqual([
        "/api/v1/memory/profile?heap=true",
        "/api/v1/memory/profile?allocs=true",
        "/api/v1/memory/cpu?duration=30",
    ])
    expect(vi.mocked(saveFile).mock.calls.map(([, name]) => name)).toEqual([
        "tovarin-heap-profile-2025-01-31_12-34-56-789Z.pprof",
        "tovarin-allocs-profile-2025-01-31_12-34-56-789Z.pprof",
        "tovarin-cpu-profile-2025-01-31_12-34-56-789Z.pprof",
    ])
    expect(server.events.slice(0, 2)).toEqual([
        "info: Generating heap profile...",
        'success: Profile "heap" downloaded',
    ])
})

test("opens the goroutine profile in a tab, and shows one error toast if the request fails", async () => {
    const profile = server.render(() => useGetGoRoutineProfile())
    await act(() => profile.current.mutateAsync())
    expect(openTab).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^blob:/))

    server.events = []
    status = 500
    // The mutation still rejects after its toast. Without the `catch`, the test would end before
    // it compares the events.
    await act(() => profile.current.mutateAsync().catch(() => {}))
    expect(server.events).toEqual([
        "info: Generating goroutine profile...",
        "error: Failed to download goroutine profile",
    ])
})
