/*
 * Checks how `useSkipData` builds its request and reads the answer. The desktop bridge and `fetch`
 * are stubbed, so no test uses the network.
 */
import { waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { useSkipData } from "./use-skip-data"

const server = createFakeServer()
const SERVICE = "https://skip.example"
const opening = { interval: { startTime: 85, endTime: 175 }, skipType: "op" }

// Without an address from the bridge, the hook would return empty times and never call `fetch`.
beforeEach(() => {
    vi.stubGlobal("desktopBridge", { localServer: { getSkipTimesAddress: async () => SERVICE } })
})

function answerWith(reply: unknown, status = 200) {
    const query = "types[]=ed&types[]=mixed-ed&types[]=mixed-op&types[]=op&types[]=recap&episodeLength="
    vi.stubGlobal("fetch", async (url: string) => {
        // A wrong address throws inside the query, so the expected data never arrives and the test
        // fails.
        expect(url).toBe(`${SERVICE}/v2/skip-times/21/3?${query}`)
        return Response.json(reply, { status })
    })
}

// In the first row, "mixed-op" comes first but is passed over, because only the exact type "op"
// counts. In the second, status 404 gives empty times, not an error.
test.each([
    [{ found: true, results: [{ ...opening, skipType: "mixed-op" }, opening] }, 200, { op: opening, ed: null }],
    [{ found: false, message: "No skip times found" }, 404, { op: null, ed: null }],
])("converts the response %j with status %d to %j", async (reply, status, skipData) => {
    answerWith(reply, status)
    const result = server.render(() => useSkipData(21, 3))
    await waitFor(() => expect(result.current.data).toEqual(skipData))
})

// Either missing value alone has to disable the query.
test("sends no request without an episode number or an anime id", () => {
    const fetch = vi.fn()
    vi.stubGlobal("fetch", fetch)
    server.render(() => [useSkipData(21), useSkipData(undefined, 3)])
    expect(fetch).not.toHaveBeenCalled()
})
