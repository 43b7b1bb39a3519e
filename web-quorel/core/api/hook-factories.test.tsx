/*
 * These tests build hooks with `query` and `mutation` and run them against a fake server that
 * answers "done" unless `server.replies` or `server.refused` says otherwise. Requests, toasts and
 * the tests' own callbacks go into one list, `server.events`, so comparing that list checks order
 * and count together. The hooks share one `queryClient`, and many tests expect entry 21 to cause a
 * request, so a test must start without that entry in the cache.
 */
import { onlineManager } from "@tanstack/react-query"
import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { queryClient } from "../state/query-client"
import { API_ENDPOINTS } from "./endpoints"
import { createFakeServer } from "./fake-server"
import { mutation, query, type Unfinished } from "./hook-factories"
import { useGetStatus } from "./status"
import { invalidate, success, withoutWaiting, writeReplyTo } from "./success-steps"

const server = createFakeServer()

const useGetAnimeEntry = query("ANIME_ENTRIES", "GetAnimeEntry").returns<{ title: string }>()
const useForceGC = mutation("STATUS", "ForceGC").sends()
const useGetIsTracked = query("LOCAL", "LocalGetIsMediaTracked").returns<boolean>()
/**
 * `refresh` is sent in the body but left out of the selection, so it neither changes the cache key
 * nor holds back the request while it's missing.
 */
const useGetChapters = query("MANGA", "GetMangaEntryChapters")
    .sends<Unfinished<{ mediaId: number; provider: string; refresh: boolean }>>(({ mediaId, provider }) => [
        mediaId,
        provider,
    ])
    .returns<string[]>()

test("a query sends its ID in the path and caches the result under the ID as a string", async () => {
    server.replies["GET /library/anime-entry/21"] = { title: "Kites" }
    const entry = server.render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(entry.current.data).toEqual({ title: "Kites" }))
    expect(server.events).toEqual(["GET /library/anime-entry/21"])
    expect(queryClient.getQueryData(["ANIME-ENTRIES-get-anime-entry", "21"])).toEqual({ title: "Kites" })
})

test("doesn't send a query until all required values are available", async () => {
    // The missing values cover undefined, 0, an empty string and null; `enabled: false` blocks the
    // request although the ID is present.
    server.render(() => useGetAnimeEntry(undefined))
    server.render(() => useGetAnimeEntry(0))
    server.render(() => useGetIsTracked(21, ""))
    server.render(() => useGetChapters({ mediaId: 21, provider: null }))
    server.render(() => useGetAnimeEntry(21, { enabled: false }))
    // This complete query serves as the signal to stop waiting: it's rendered last, so once it has
    // succeeded, a request from one of the hooks above would be in the list too.
    const isTracked = server.render(() => useGetIsTracked(21, "manga"))
    await waitFor(() => expect(isTracked.current.isSuccess).toBe(true))
    expect(server.events).toEqual(["GET /local/track/21/manga"])
})

test("encodes a value as a single path segment, but not in the cache key", async () => {
    const useGetPayload = query("EXTENSIONS", "GetExtensionPayload").returns<string>()
    const payload = server.render(() => useGetPayload("a/../b?c"))
    await waitFor(() => expect(payload.current.isSuccess).toBe(true))
    // "/" becomes %2F and "?" becomes %3F, so the value can't add path segments or start a query
    // string. The dots stay as they are, which is harmless inside a longer segment.
    expect(server.events).toEqual(["GET /extensions/payload/a%2F..%2Fb%3Fc"])
    expect(queryClient.getQueryData(["EXTENSIONS-get-extension-payload", "a/../b?c"])).toBe("done")

    // A value of just ".." has nothing to escape, yet as a whole segment it would make the URL
    // point to the parent path. The query therefore fails without a request, and the single GET
    // counted below is the one from above.
    const refused = server.render(() => useGetPayload(".."))
    await waitFor(() => expect(refused.current.isError).toBe(true))
    expect(server.events.filter((event) => event.startsWith("GET"))).toHaveLength(1)
})

test("the cache key of a query with a body contains only the values that select its result", async () => {
    const chapters = server.render(() => useGetChapters({ mediaId: 21, provider: "local", refresh: true }))
    await waitFor(() => expect(chapters.current.isSuccess).toBe(true))
    expect(server.events).toEqual(['POST /manga/chapters {"mediaId":21,"provider":"local","refresh":true}'])
    // The key ends after the provider, so a request with `refresh: true` updates the same cached
    // list that is read without it. `mediaId` 21 is stored as "21".
    expect(queryClient.getQueryData(["MANGA-get-manga-entry-chapters", "21", "local"])).toBe("done")
})

test("a list is undefined until the response, and empty if the server returns null", async () => {
    const useGetLogFilenames = query("STATUS", "GetLogFilenames").returnsList<string>()
    server.replies["GET /logs/filenames"] = null
    const names = server.render(() => useGetLogFilenames())
    // Undefined means that nothing has arrived yet. If the null reply were turned into an empty
    // list too early, a screen would report "no files" while still loading.
    expect(names.current.data).toBeUndefined()
    await waitFor(() => expect(names.current.data).toEqual([]))
})

test("sends requests even if the browser reports that it's offline", async () => {
    // By default, TanStack Query pauses requests while its online manager reports being offline,
    // which would leave both of these waiting.
    onlineManager.setOnline(false)
    const requests = server.render(() => [useGetAnimeEntry(21), useForceGC()] as const)
    act(() => requests.current[1].mutate())
    await waitFor(() => expect(server.events).toEqual(["GET /library/anime-entry/21", "POST /memory/gc"]))
    // The online manager is shared by the whole module, so later tests would otherwise start
    // offline.
    onlineManager.setOnline(true)
})

test("keeps an error until the next successful response, even while the request is repeated", async () => {
    server.refused.add("GET /library/anime-entry/21")
    const seen: string[] = []
    const entry = server.render(() => {
        const query = useGetAnimeEntry(21)
        const { isLoading, isFetching, error } = query
        // Adds one line per render, such as "asking, refused" for a repeated request whose
        // previous error is still shown. An empty line means loaded and idle.
        seen.push([isLoading && "loading", isFetching && "asking", error?.message].filter(Boolean).join(", "))
        return query
    })
    await waitFor(() => expect(entry.current.isError).toBe(true))
    await act(() => entry.current.refetch())
    // The third state is the important one. TanStack Query itself clears the error when a query
    // without data is fetched again, which would show up here as "loading, asking".
    await waitFor(() => expect(seen).toEqual(["loading, asking", "refused", "asking, refused", "refused"]))

    server.refused.clear()
    await act(() => entry.current.refetch())
    // Skips the four states checked above. The error stays during the successful request too and
    // disappears only with its response.
    await waitFor(() => expect(seen.slice(4)).toEqual(["asking, refused", ""]))
})

test("a screen whose prefetch failed starts with a loading state instead of an error", async () => {
    // The key must equal the one that the hook builds, including the ID as a string; otherwise the
    // hook would never meet the failed cache entry.
    const queryKey = [API_ENDPOINTS.ANIME_ENTRIES.GetAnimeEntry.key, "21"]
    // `prefetchQuery` doesn't throw when its query function rejects, but it leaves the error in
    // the cache.
    await queryClient.prefetchQuery({ queryKey, queryFn: () => Promise.reject(new Error("away")) })
    const entry = server.render(() => useGetAnimeEntry(21))
    expect(entry.current).toMatchObject({ isLoading: true, error: null })
    await waitFor(() => expect(entry.current.data).toBe("done"))
    expect(server.events).toEqual(["GET /library/anime-entry/21"])
})

test("with `ignoresCachedData`, a query has no data until its own request succeeds, and keeps the response if a later request fails", async () => {
    const entry = server.render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(entry.current.data).toBe("done"))
    server.refused.add("GET /library/anime-entry/21")
    // The cache already holds "done" from the first hook, and the server now refuses, so any data
    // seen here could only come from the cache.
    const editor = server.render(() => useGetAnimeEntry(21, { ignoresCachedData: true }))
    expect(editor.current).toMatchObject({ data: undefined, isLoading: true, error: null })
    await waitFor(() => expect(editor.current).toMatchObject({ data: undefined, isLoadingError: true }))
    // The failed request doesn't take the data away from the other component that uses the same
    // cache entry.
    expect(entry.current.data).toBe("done")

    server.refused.clear()
    await act(() => editor.current.refetch())
    await waitFor(() => expect(editor.current).toMatchObject({ data: "done", isLoading: false, error: null }))
    server.refused.add("GET /library/anime-entry/21")
    await act(() => editor.current.refetch())
    // The same failure now counts as a failed refetch, because this hook has had a successful
    // response of its own. An editor can thus keep its contents.
    await waitFor(() => expect(editor.current).toMatchObject({ data: "done", isError: true, isLoadingError: false }))
})

test.each([
    [500, "disk full", ["error: Error: disk full"], ["error: Error: disk full"]],
    [500, "feature disabled", [], ["warning: This feature is disabled"]],
    [500, "no cached data", [], []],
    [401, "unauthenticated", [], []],
])(
    "status %i with %j shows the toasts %j for a query and %j for a mutation",
    async (status, error, queryToasts, mutationToasts) => {
        // Keeps a redirect in one of these cases from navigating away from the test page.
        vi.spyOn(location, "replace").mockImplementation(() => {})
        const failure = Response.json({ error }, { status })
        server.replies = { "GET /library/anime-entry/21": failure, "POST /memory/gc": failure }
        // Two components use the same query, so the expected lists also check that they share one
        // request and that its failure shows one toast rather than two.
        const entries = server.render(() => [useGetAnimeEntry(21), useGetAnimeEntry(21)] as const)
        await waitFor(() => expect(entries.current[1].isError).toBe(true))
        expect(server.events.slice(1)).toEqual(queryToasts)

        server.events = []
        const forceGC = server.render(() => useForceGC())
        // `mutateAsync` rejects on failure, and the test is only interested in the toasts.
        await act(() => forceGC.current.mutateAsync().catch(() => {}))
        expect(server.events.slice(1)).toEqual(mutationToasts)
    },
)

test("a mutation sends its variables and runs its steps in order, ending with the caller's callback", async () => {
    // The entry has to be on screen, because invalidating a query refetches it only while a
    // component uses it.
    const entry = server.render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(entry.current.isSuccess).toBe(true))
    server.events = []
    const useEdit = mutation("LOCALFILES", "DeleteLocalFiles").sends<{ paths: string[]; mediaId: number }, string>({
        onSuccess: [
            success("First"),
            invalidate("ANIME_ENTRIES", "GetAnimeEntry", (_, body) => body.mediaId),
            withoutWaiting(invalidate("ANIME_ENTRIES", "GetAnimeEntry")),
            success("Then"),
            writeReplyTo("LOCALFILES", "GetLocalFiles"),
        ],
    })
    const edit = server.render(() => useEdit((reply) => server.events.push(`callback: ${reply}`)))
    await act(() => edit.current.mutateAsync({ paths: ["a"], mediaId: 21 }))
    // The sixth event is the refetch that the mutation doesn't wait for, so it may still be absent
    // when `mutateAsync` resolves.
    await waitFor(() => expect(server.events).toHaveLength(6))
    // The first GET precedes "Then" because a plain `invalidate` holds up the following steps
    // until the refetch is done. The one in `withoutWaiting` is third in the list of steps, but
    // its GET comes after the callback.
    expect(server.events).toEqual([
        'DELETE /library/local-files {"paths":["a"],"mediaId":21}',
        "success: First",
        "GET /library/anime-entry/21",
        "success: Then",
        "callback: done",
        "GET /library/anime-entry/21",
    ])
    // The reply "done" was put into the cache directly: the events above contain no GET for the
    // local files.
    expect(queryClient.getQueryData([API_ENDPOINTS.LOCALFILES.GetLocalFiles.key])).toBe("done")
})

test("a mutation fails if a successful response contains an error", async () => {
    // `Response.json` uses status 200 by default, so only the body tells that the operation
    // failed. The success step must not run then.
    server.replies["DELETE /logs"] = Response.json({ error: "disk full" })
    const useDeleteLogs = mutation("STATUS", "DeleteLogs").sends({ onSuccess: [success("Logs deleted")] })
    const deleteLogs = server.render(() => useDeleteLogs())
    await act(() => expect(deleteLogs.current.mutateAsync()).rejects.toThrow("disk full"))
    expect(server.events).toEqual(["DELETE /logs", "error: Error: disk full"])
})

test("a mutation's `onError` replaces the toasts", async () => {
    server.refused.add("DELETE /logs")
    const useDeleteLogs = mutation("STATUS", "DeleteLogs").sends({ onError: () => server.events.push("own handling") })
    const deleteLogs = server.render(() => useDeleteLogs())
    await act(() => expect(deleteLogs.current.mutateAsync()).rejects.toThrow())
    expect(server.events).toEqual(["DELETE /logs", "own handling"])
})

test("if the status can't be loaded, requests it seven times, one second apart, without showing a toast", async () => {
    // Must come before rendering, so that the delays between the attempts use the fake clock.
    vi.useFakeTimers()
    server.refused.add("GET /status")
    const status = server.render(() => useGetStatus())
    // Attempts start at 0, 1, 2, 3, 4 and 5 seconds, which makes six by 5.9 seconds. The seventh
    // follows at 6 seconds, and the long wait afterwards shows that there's no eighth.
    await act(() => vi.advanceTimersByTimeAsync(5_900))
    expect(server.events).toHaveLength(6)
    await act(() => vi.advanceTimersByTimeAsync(10_000))
    expect(server.events).toEqual(Array(7).fill("GET /status"))
    expect(status.current.isError).toBe(true)
})
