import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { appStore } from "../state/app-store"
import { serverStatusAtom } from "../state/server-status"
import { createFakeServer } from "./fake-server"
import { useDownloadRelease, useGetChangelog, useInstallLatestUpdate } from "./releases"

const server = createFakeServer()

test.each([
    [{ destination: "/releases/2" }, "success: Update downloaded successfully!"],
    [{ destination: "/releases/2", error: "Could not unpack" }, "error: Could not unpack"],
])("opens the folder of a downloaded release: %o", async (reply, message) => {
    const download = server.render(useDownloadRelease)
    server.replies["POST /download-release"] = reply
    await act(() => download.current.mutateAsync({ destination: "/releases", download_url: "https://code.example/2" }))
    await waitFor(() => expect(server.events).toHaveLength(3))
    expect(server.events.slice(1)).toEqual([message, 'POST /open-in-explorer {"path":"/releases/2"}'])
})

test("requests a separate changelog for each pair of versions, and none if a version is missing", async () => {
    const changelogs = server.render(() => [
        useGetChangelog("3.0.0", "2.0.0"),
        useGetChangelog("3.0.0", "2.1.0+7&8"),
        useGetChangelog("", "2.0.0"),
        useGetChangelog("3.0.0", "2.2.0", { enabled: false }),
    ])
    await waitFor(() =>
        expect(changelogs.current.map(({ isSuccess }) => isSuccess)).toEqual([true, true, false, false]),
    )
    expect(server.events).toEqual([
        "GET /changelog?before=3.0.0&after=2.0.0",
        "GET /changelog?before=3.0.0&after=2.1.0%2B7%268",
    ])
})

test("installing an update stores the server status from the response, unless the response is empty", async () => {
    const install = server.render(useInstallLatestUpdate)
    for (const reply of [{ updating: true }, undefined]) {
        server.replies["POST /install-update"] = reply
        await act(() => install.current.mutateAsync({ fallback_destination: "" }))
        expect(appStore.get(serverStatusAtom)).toEqual({ updating: true })
    }
    expect(server.events.filter((event) => event === "info: Installing update...")).toHaveLength(2)
    appStore.set(serverStatusAtom, undefined)
})
