import { onlineManager, QueryClientProvider } from "@tanstack/react-query"
import { renderHook, waitFor } from "@testing-library/react"
import type { ReactNode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { toast } from "../browser/toast"
import { queryClient } from "../state/query-client"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query } from "./hook-factories"
import { useGetStatus } from "./status"
import { invalidate, success, withoutWaiting, writeReplyTo } from "./success-steps"

const useGetAnimeEntry = query("ANIME_ENTRIES", "GetAnimeEntry").returns<{ title: string }>()
const useForceGC = mutation("STATUS", "ForceGC").sends()
const useGetIsTracked = query("LOCAL", "LocalGetIsMediaTracked").returns<boolean>()
const useGetChapters = query("MANGA", "GetMangaEntryChapters")
    .sends<{ mediaId?: number; provider?: string; refresh: boolean }>(["mediaId", "provider"])
    .returns<string[]>()

/** What happened, in order: requests, toasts, callbacks. */
let events: string[]
let answer: (method: string, path: string) => { status?: number; body: unknown }

beforeEach(() => {
    events = []
    answer = () => ({ body: { data: "done" } })
    vi.stubGlobal("fetch", async (url: string, init: RequestInit) => {
        const path = url.replace("http://127.0.0.1:43211/api/v1", "")
        events.push(`${init.method} ${path}${init.body ? ` ${init.body}` : ""}`)
        const { status = 200, body } = answer(init.method ?? "", path)
        return new Response(JSON.stringify(body), { status })
    })
    for (const kind of ["success", "error", "warning"] as const) {
        vi.spyOn(toast, kind).mockImplementation((text) => events.push(`${kind}: ${text}`))
    }
    vi.spyOn(console, "error").mockImplementation(() => {})
})

afterEach(() => {
    queryClient.clear()
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

function render<Result>(useHook: () => Result) {
    return renderHook(useHook, {
        wrapper: ({ children }: { children: ReactNode }) => (
            <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
        ),
    })
}

test("a query sends its id in the path and keeps the result under the id's text", async () => {
    answer = () => ({ body: { data: { title: "Kites" } } })
    const { result } = render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(result.current.data).toEqual({ title: "Kites" }))
    expect(events).toEqual(["GET /library/anime-entry/21"])
    expect(queryClient.getQueryData(["ANIME-ENTRIES-get-anime-entry", "21"])).toEqual({ title: "Kites" })
})

test("a query waits for every value it needs", async () => {
    render(() => useGetAnimeEntry(undefined))
    render(() => useGetAnimeEntry(0))
    render(() => useGetIsTracked(21, ""))
    render(() => useGetChapters({ mediaId: 21, refresh: false }))
    render(() => useGetAnimeEntry(21, { enabled: false }))
    const { result } = render(() => useGetIsTracked(21, "manga"))
    await waitFor(() => expect(result.current.isSuccess).toBe(true))
    expect(events).toEqual(["GET /local/track/21/manga"])
})

test("a value stays within its segment of the path, and its key holds the plain text", async () => {
    const useGetPayload = query("EXTENSIONS", "GetExtensionPayload").returns<string>()
    const { result } = render(() => useGetPayload("a/../b?c"))
    await waitFor(() => expect(result.current.isSuccess).toBe(true))
    expect(events).toEqual(["GET /extensions/payload/a%2F..%2Fb%3Fc"])
    expect(queryClient.getQueryData(["EXTENSIONS-get-extension-payload", "a/../b?c"])).toBe("done")

    const refused = render(() => useGetPayload(".."))
    await waitFor(() => expect(refused.result.current.isError).toBe(true))
    expect(events.filter((event) => event.startsWith("GET"))).toHaveLength(1)
})

test("a query with a body is kept under the members that select its result", async () => {
    const { result } = render(() => useGetChapters({ mediaId: 21, provider: "local", refresh: true }))
    await waitFor(() => expect(result.current.isSuccess).toBe(true))
    expect(events).toEqual(['POST /manga/chapters {"mediaId":21,"provider":"local","refresh":true}'])
    expect(queryClient.getQueryData(["MANGA-get-manga-entry-chapters", 21, "local"])).toBe("done")
})

test("requests go out while the browser reports that it is offline", async () => {
    onlineManager.setOnline(false)
    const { result } = render(() => [useGetAnimeEntry(21), useForceGC()] as const)
    result.current[1].mutate()
    await waitFor(() => expect(events).toEqual(["GET /library/anime-entry/21", "POST /memory/gc"]))
    onlineManager.setOnline(true)
})

test("an error in a successful reply leaves a query without data and shows nothing", async () => {
    answer = () => ({ body: { error: "not now" } })
    const { result } = render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(result.current.isSuccess).toBe(true))
    expect(result.current.data).toBeNull()
    expect(events).toEqual(["GET /library/anime-entry/21"])
})

test.each([
    [500, "disk full", ["error: Error: disk full"], ["error: Error: disk full"]],
    [500, "feature disabled", [], ["warning: This feature is disabled"]],
    [500, "no cached data", [], []],
    [401, "unauthenticated", [], []],
])(
    "status %i with %j tells a query's readers %j and a mutation's %j",
    async (status, error, queryToasts, mutationToasts) => {
        vi.spyOn(location, "replace").mockImplementation(() => {})
        answer = () => ({ status, body: { error } })
        const failedQuery = render(() => [useGetAnimeEntry(21), useGetAnimeEntry(21)] as const)
        await waitFor(() => expect(failedQuery.result.current[1].isError).toBe(true))
        expect(events.slice(1)).toEqual(queryToasts)

        events = []
        const useDeleteLogs = mutation("STATUS", "DeleteLogs").sends()
        const failedMutation = render(() => useDeleteLogs())
        failedMutation.result.current.mutate()
        await waitFor(() => expect(failedMutation.result.current.isError).toBe(true))
        expect(events.slice(1)).toEqual(mutationToasts)
    },
)

test("a mutation sends its variables and takes its steps in order, the caller's callback last", async () => {
    const entry = render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(entry.result.current.isSuccess).toBe(true))
    events = []
    const useEdit = mutation("LOCALFILES", "DeleteLocalFiles").sends<{ paths: string[]; mediaId: number }, string>({
        onSuccess: [
            success("First"),
            invalidate("ANIME_ENTRIES", "GetAnimeEntry", (_, body) => body.mediaId),
            success("Then"),
            withoutWaiting(invalidate("ANIME_ENTRIES", "GetAnimeEntry")),
            writeReplyTo("LOCALFILES", "GetLocalFiles"),
        ],
    })
    const { result } = render(() => useEdit((reply) => events.push(`callback: ${reply}`)))

    await result.current.mutateAsync({ paths: ["a"], mediaId: 21 })

    expect(events).toEqual([
        'DELETE /library/local-files {"paths":["a"],"mediaId":21}',
        "success: First",
        "GET /library/anime-entry/21",
        "success: Then",
        "GET /library/anime-entry/21",
        "callback: done",
    ])
    expect(queryClient.getQueryData([API_ENDPOINTS.LOCALFILES.GetLocalFiles.key])).toBe("done")
})

test("an error in a successful reply fails a mutation", async () => {
    answer = () => ({ body: { error: "disk full" } })
    const useDeleteLogs = mutation("STATUS", "DeleteLogs").sends({ onSuccess: [success("Logs deleted")] })
    const { result } = render(() => useDeleteLogs())
    await expect(result.current.mutateAsync()).rejects.toThrow("disk full")
    expect(events).toEqual(["DELETE /logs", "error: Error: disk full"])
})

test("a mutation's own error handling replaces the toasts", async () => {
    answer = () => ({ status: 500, body: { error: "disk full" } })
    const useDeleteLogs = mutation("STATUS", "DeleteLogs").sends({ onError: () => events.push("own handling") })
    const { result } = render(() => useDeleteLogs())
    await expect(result.current.mutateAsync()).rejects.toThrow()
    expect(events).toEqual(["DELETE /logs", "own handling"])
})

test("the status is asked for seven times, a second apart, without a toast", async () => {
    vi.useFakeTimers()
    answer = () => ({ status: 500, body: { error: "starting" } })
    const { result } = render(() => useGetStatus())
    await vi.advanceTimersByTimeAsync(5_900)
    expect(events).toHaveLength(6)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(events).toEqual(Array(7).fill("GET /status"))
    expect(result.current.isError).toBe(true)
})
