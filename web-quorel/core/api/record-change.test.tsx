/*
 * Tests the shared way of changing records through two hooks built for real records, the
 * auto-downloader rules and the silence status. The cases cover merging into the stored record,
 * the order of changes and refetches, missing records and changes that aren't necessary. The last
 * test checks the comparison of form values on its own.
 */
import { QueryObserver } from "@tanstack/react-query"
import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { queryClient } from "../state/query-client"
import { useToggleAnimeEntrySilenceStatus } from "./anime-entries"
import { useUpdateAutoDownloaderRule } from "./auto-downloader"
import { API_ENDPOINTS } from "./endpoints"
import { createFakeServer } from "./fake-server"
import { pickChanges } from "./record-change"

const server = createFakeServer()

const LOAD_RULES = "GET /auto-downloader/rules"

test("merges a change into the server's current record", async () => {
    server.replies[LOAD_RULES] = [{ dbId: 1 }, { dbId: 2, enabled: false, comparisonTitle: "Old" }]
    const update = server.render(() => useUpdateAutoDownloaderRule())
    // The change lacks `enabled`, so the expected body takes false from the stored rule, while the
    // new title replaces "Old".
    await act(() => update.current.mutateAsync({ dbId: 2, comparisonTitle: "New" }))
    expect(server.events).toEqual([
        LOAD_RULES,
        'PATCH /auto-downloader/rule {"rule":{"dbId":2,"enabled":false,"comparisonTitle":"New"}}',
        "success: Rule updated",
    ])
})

test("sends the next change without waiting for the previous refetch, and ignores the results of outdated refetches", async () => {
    server.replies[LOAD_RULES] = [{ dbId: 2 }]
    // Holds the `resolve` function of each refetch, so the test decides when each one is answered.
    const answers: ((rules: string) => void)[] = []
    const rules = new QueryObserver(queryClient, {
        queryKey: [API_ENDPOINTS.AUTO_DOWNLOADER.GetAutoDownloaderRules.key],
        queryFn: () => new Promise<string>((resolve) => answers.push(resolve)),
    })
    // An observer fetches only while something is subscribed to it. This subscription starts the
    // first of the three fetches; each of the two changes starts another.
    const stop = rules.subscribe(() => {})
    const update = server.render(() => useUpdateAutoDownloaderRule())
    act(() => {
        update.current.mutate({ dbId: 2, enabled: true })
        update.current.mutate({ dbId: 2, enabled: false })
    })
    await waitFor(() => expect(answers).toHaveLength(3))
    // Both changes have been sent although no fetch has been answered yet, so the second didn't
    // wait for the first one's refetch.
    expect(server.events.filter((event) => event.startsWith("PATCH"))).toHaveLength(2)

    answers[0]?.("before both")
    answers[1]?.("before the second")
    // Gives the two outdated answers time to be processed. Without this pause, the check for
    // missing data could pass too early.
    await new Promise((resolve) => setTimeout(resolve))
    expect(rules.getCurrentResult().data).toBeUndefined()
    expect(update.current.isPending).toBe(true)
    answers[2]?.("after both")
    await waitFor(() => expect(update.current.isPending).toBe(false))
    expect(rules.getCurrentResult().data).toBe("after both")
    stop()
})

test("shows an error instead of sending a change if the record no longer exists", async () => {
    server.replies[LOAD_RULES] = [{ dbId: 1 }]
    const update = server.render(() => useUpdateAutoDownloaderRule())
    await act(() => update.current.mutateAsync({ dbId: 2, enabled: true }).catch(() => {}))
    expect(server.events).toEqual([LOAD_RULES, "error: This rule doesn't exist any more"])
})

// A request is sent only if the wanted status differs from the stored one. A null record counts as
// not silenced, so `false` changes nothing there.
test.each([
    [{ mediaId: 21 }, false, 1],
    [{ mediaId: 21 }, true, 0],
    [null, false, 0],
])("if the stored silence record is %j, `mutate(%s)` sends %s POST requests", async (stored, wanted, times) => {
    server.replies["GET /library/anime-entry/silence/21"] = stored
    const silence = server.render(() => useToggleAnimeEntrySilenceStatus(21))
    await act(() => silence.current.mutateAsync(wanted))
    expect(server.events.filter((event) => event.startsWith("POST"))).toHaveLength(times)
})

test("returns the form values that differ from the initial ones, and treats a list as a single value", () => {
    const before = { name: "Rain", terms: ["a", "b"], score: 0 }
    expect(pickChanges(before, { name: "Rain", terms: ["b", "a"], score: 1 })).toEqual({ terms: ["b", "a"], score: 1 })
    // The clone holds a new list with equal contents, so an empty result shows that lists are
    // compared by content and not by identity.
    expect(pickChanges(before, structuredClone(before))).toEqual({})
})
