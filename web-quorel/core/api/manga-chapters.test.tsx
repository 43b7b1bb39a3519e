import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { queryClient } from "../state/query-client"
import { createFakeServer } from "./fake-server"
import { useGetMangaCollection, useGetMangaEntry, useGetMangaSourceRefresh } from "./manga"
import {
    useGetMangaEntryChapters,
    useGetMangaEntryPages,
    useGetMangaMapping,
    useRemoveMangaMapping,
    useStartMangaSourceRefresh,
    useStopMangaSourceRefresh,
    useUpdateMangaProgress,
} from "./manga-chapters"
import { writeReplyTo } from "./success-steps"

const server = createFakeServer()

test("doesn't request chapters without a provider, caches them by the manga's ID as a string, and shows no toast for failures", async () => {
    server.render(() => useGetMangaEntryChapters({ mediaId: 42, provider: null }))
    server.refused.add("POST /manga/chapters")
    const chapters = server.render(() => useGetMangaEntryChapters({ mediaId: 42, provider: "local" }))
    await waitFor(() => expect(chapters.current.isError).toBe(true))
    expect(server.events).toEqual(['POST /manga/chapters {"mediaId":42,"provider":"local"}'])
    expect(queryClient.getQueryState(["MANGA-get-manga-entry-chapters", "42", "local"])?.status).toBe("error")
})

test.each([
    [{ pages: [{ index: 2 }, { index: 0 }, { index: 1 }] }, { pages: [{ index: 0 }, { index: 1 }, { index: 2 }] }],
    [{ pages: null }, { pages: undefined }],
    [null, null],
])("sorts a chapter's pages %j", async (reply, expected) => {
    server.replies["POST /manga/pages"] = reply
    const pages = server.render(() => useGetMangaEntryPages({ mediaId: 42, provider: "local", chapterId: "c1" }))
    await waitFor(() => expect(pages.current.data).toEqual(expected))
})

test("caches a chapter's single and double pages separately", async () => {
    const chapter = { mediaId: 42, provider: "local", chapterId: "c1" }
    server.render(() => useGetMangaEntryPages({ ...chapter, doublePage: false }))
    server.render(() => useGetMangaEntryPages({ ...chapter, doublePage: true }))
    await waitFor(() => expect(server.events).toHaveLength(2))
})

test.each([
    { progress: 2, sent: ['POST /manga/update-progress {"mediaId":42,"chapterNumber":3,"totalChapters":0}'] },
    { progress: 3, sent: [] },
    { progress: 28, sent: [] },
])(
    "updates the progress to chapter 3 only if the current progress of $progress is lower",
    async ({ progress, sent }) => {
        server.replies["GET /manga/entry/42"] = { listData: { progress } }
        const shown = server.render(() => [useGetMangaEntry(42), useGetMangaEntry(7), useGetMangaCollection()])
        await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
        server.events = []
        const update = server.render(() => useUpdateMangaProgress(42))
        await act(() => update.current.mutateAsync({ mediaId: 42, chapterNumber: 3, totalChapters: 0 }))
        // The entry and the collection are refetched even if another device has already updated the progress.
        expect(server.events).toEqual(["GET /manga/entry/42", ...sent, "GET /manga/entry/42", "GET /manga/collection"])
    },
)

test("removing a mapping shows a toast, then refetches the chapters, pages and mappings of all manga", async () => {
    const request = { mediaId: 7, provider: "local" }
    const shown = server.render(() => [
        useGetMangaMapping(request),
        useGetMangaEntryPages({ ...request, chapterId: "c1" }),
        useGetMangaEntryChapters(request),
    ])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    const remove = server.render(() => useRemoveMangaMapping())
    await act(() => remove.current.mutateAsync({ mediaId: 42, provider: "local" }))
    expect(server.events.map((event) => event.split(" {")[0])).toEqual([
        "POST /manga/remove-mapping",
        "info: Mapping removed",
        "POST /manga/chapters",
        "POST /manga/pages",
        "POST /manga/get-mapping",
    ])
})

test("shows a new refresh of the manga sources as soon as it has started", async () => {
    server.replies["GET /manga/source-refresh"] = null
    server.replies["POST /manga/source-refresh"] = { id: "job", status: "running" }
    const shown = server.render(() => useGetMangaSourceRefresh())
    await waitFor(() => expect(shown.current.data).toBeNull())
    const start = server.render(() => useStartMangaSourceRefresh())
    await act(() => start.current.mutateAsync({ mode: "find_missing" }))
    await waitFor(() => expect(shown.current.data).toEqual({ id: "job", status: "running" }))
    expect(server.events).toHaveLength(2)
})

test.each([
    ["running", "completed", "completed"],
    ["stopping", "cancelled", "cancelled"],
    ["stopping", "running", "stopping"],
    ["cancelled", "completed", "cancelled"],
])(
    "a response with the job status %s after an event with the status %s results in %s",
    async (answered, told, expected) => {
        server.replies = {
            "GET /manga/source-refresh": null,
            get "DELETE /manga/source-refresh"() {
                writeReplyTo("MANGA", "GetMangaSourceRefresh")({ id: "job", status: told }, undefined)
                return { id: "job", status: answered }
            },
        }
        const shown = server.render(() => useGetMangaSourceRefresh())
        await waitFor(() => expect(shown.current.data).toBeNull())
        const stop = server.render(() => useStopMangaSourceRefresh())
        await act(() => stop.current.mutateAsync())
        await waitFor(() => expect(shown.current.data?.status).toBe(expected))

        // A different job, or a response without a job, always replaces the cached job.
        for (const next of [{ id: "next", status: "running" }, null]) {
            server.replies["GET /manga/source-refresh"] = next
            await act(() => shown.current.refetch())
            await waitFor(() => expect(shown.current.data).toEqual(next))
        }
    },
)
