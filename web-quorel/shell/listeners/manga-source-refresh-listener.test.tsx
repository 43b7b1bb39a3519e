import { waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { useGetMangaLatestChapterNumbersMap, useGetMangaPreferences } from "@/core/api/manga"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { MangaSourceRefreshListener } from "./manga-source-refresh-listener"

const server = createFakeServer()

function Screen() {
    useGetMangaPreferences()
    useGetMangaLatestChapterNumbersMap()
    return <MangaSourceRefreshListener />
}

test("reloads the preferences and then the chapters once after each job", async () => {
    server.replies["GET /manga/source-refresh"] = { id: "a", status: "failed" }
    const { push } = renderWithServerEvents(<Screen />)
    await waitFor(() => expect(server.events).toHaveLength(5))
    server.events = []

    for (const status of ["failed", "completed"]) await push("manga-source-refresh-job-updated", { id: "a", status })
    await push("manga-source-refresh-job-updated", { id: "b", status: "running" })
    expect(server.events).toEqual([])

    await push("manga-source-refresh-job-updated", { id: "b", status: "cancelled" })
    await waitFor(() => expect(server.events).toHaveLength(2))
    expect(server.events[0]).toBe("GET /manga/preferences")
})
