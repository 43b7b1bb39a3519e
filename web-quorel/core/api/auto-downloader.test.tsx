/*
 * Checks in which order the auto downloader hooks send requests, refetch lists and report success,
 * using the event list of a fake server. Queries are mounted where a refetch should become visible
 * as a request. The last test checks instead what the update hooks send after merging a change
 * into the stored record.
 */
import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import {
    useCreateAutoDownloaderRule,
    useDeleteAutoDownloaderItem,
    useGetAutoDownloaderRules,
    useGetAutoDownloaderRulesByAnime,
    useRunAutoDownloader,
    useUpdateAutoDownloaderProfile,
    useUpdateAutoDownloaderRule,
} from "./auto-downloader"
import { createFakeServer } from "./fake-server"
import { success } from "./success-steps"

const server = createFakeServer()

test("refetches the rules before the callback for a new rule, and after the toast for a deleted item", async () => {
    const rules = server.render(() => [useGetAutoDownloaderRules(), useGetAutoDownloaderRulesByAnime(21)])
    await waitFor(() => expect(rules.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    // The success step serves as the hook's callback here, so its toast marks the moment at which
    // the callback runs.
    const create = server.render(() => useCreateAutoDownloaderRule(success("Rule created")))
    await act(() => create.current.mutateAsync({ rule: {} }))
    expect(server.events.slice(1)).toEqual([
        "GET /auto-downloader/rules",
        "GET /auto-downloader/rule/anime/21",
        "success: Rule created",
    ])

    server.events = []
    const deleteItem = server.render(() => useDeleteAutoDownloaderItem())
    await act(() => deleteItem.current.mutateAsync({ id: 1 }))
    // The list of items is invalidated as well, but no mounted hook shows it, so no request for it
    // appears.
    expect(server.events.slice(1)).toEqual(["success: Item deleted", "GET /auto-downloader/rule/anime/21"])
})

test("refetches the rules one second after a run has started", async () => {
    vi.useFakeTimers()
    server.render(() => useGetAutoDownloaderRules())
    // Lets the initial load finish before its request is dropped from the list.
    await vi.advanceTimersByTimeAsync(10)
    server.events = []
    const run = server.render(() => useRunAutoDownloader())
    act(() => run.current.mutate())
    // 900 ms is just before the delayed refetch, and the 200 ms below take the clock past the full
    // second.
    await vi.advanceTimersByTimeAsync(900)
    expect(server.events).toEqual(["POST /auto-downloader/run", "success: Auto downloader started"])
    await vi.advanceTimersByTimeAsync(200)
    expect(server.events.slice(2)).toEqual(["GET /auto-downloader/rules"])
})

test("merges a change into the stored rule or profile before sending it", async () => {
    server.replies["GET /auto-downloader/rules"] = [{ dbId: 4 }, { dbId: 5, enabled: false, comparisonTitle: "Rain" }]
    server.replies["GET /auto-downloader/profiles"] = [{ dbId: 7, global: true, addedLater: "kept" }]
    // The default stands before the stored members, so a stored `minSeeders` would win over it.
    const rule = server.render(() => useUpdateAutoDownloaderRule(({ ...stored }) => ({ minSeeders: 1, ...stored })))
    await act(() => rule.current.mutateAsync({ dbId: 5, comparisonTitle: "Rainy" }))
    // The first event is the request that loads the rules. In the PATCH request, "Rainy" replaces
    // "Rain", while `enabled` is kept although the change doesn't mention it.
    expect(server.events[1]).toBe(
        'PATCH /auto-downloader/rule {"rule":{"minSeeders":1,"dbId":5,"enabled":false,"comparisonTitle":"Rainy"}}',
    )
    server.events = []
    const profile = server.render(() => useUpdateAutoDownloaderProfile())
    await act(() => profile.current.mutateAsync({ dbId: 7, name: "Small" }))
    expect(server.events[1]).toBe(
        'PATCH /auto-downloader/profile {"dbId":7,"global":true,"addedLater":"kept","name":"Small"}',
    )
})
