import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createFakeServer } from "@/core/api/fake-server"
import { passTime } from "@/core/browser/pass-time"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { queryClient } from "@/core/state/query-client"
import { renderWithPlugins } from "../render-with-plugins"
import { useListedPlugins } from "./use-listed-plugins"
import { useMissedUnloads } from "./use-missed-unloads"

const server = createFakeServer()
const { key } = API_ENDPOINTS.EXTENSIONS.ListExtensionData

const unloaded: unknown[] = []
const note = (id: unknown) => void unloaded.push(id)

function Page() {
    useMissedUnloads(useListedPlugins())
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: note })
    return null
}

test("unloads a plugin that stays missing from the server's list, but not one that has just been loaded", async () => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    const list = async (...ids: string[]) => {
        server.replies["GET /extensions/list"] = ids.map((id) => ({ id, type: "plugin" }))
        await act(() => queryClient.invalidateQueries({ queryKey: [key] }))
        await waitFor(() => expect(queryClient.getQueryData<unknown[]>([key])).toHaveLength(ids.length))
        await passTime(100)
    }
    server.replies["GET /extensions/list"] = []
    const { push } = renderWithPlugins(<Page />)
    await list("bell", "diary", "gull")
    await push("plugin-loaded", "gull")
    // The server reloads its extensions.
    await list()
    await list("diary")
    expect(unloaded).toEqual([])
    await passTime(10_000)
    expect(unloaded).toEqual(["bell"])
    await list("diary", "bell")
    await list("bell", "diary")
    await passTime(10_000)
    expect(unloaded).toEqual(["bell"])
})
