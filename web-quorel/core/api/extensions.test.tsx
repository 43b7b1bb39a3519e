import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { queryClient } from "../state/query-client"
import {
    readPluginPermissionCode,
    useGetMarketplaceExtensions,
    useGrantPluginPermissions,
    useSaveExtensionUserConfig,
} from "./extension-management"
import { useGetAllExtensions, useGetPluginSettings, useInvalidExtensionCount } from "./extensions"
import { createFakeServer } from "./fake-server"

const server = createFakeServer()

test("counts the invalid extensions in the list of all extensions", async () => {
    const count = server.render(() => useInvalidExtensionCount())
    expect(count.current).toBe(0)
    server.replies["POST /extensions/all"] = {
        invalidExtensions: [{ id: "a" }, { id: "b" }],
        invalidUserConfigExtensions: [{ id: "c" }],
    }
    server.render(() => useGetAllExtensions(false))
    await waitFor(() => expect(count.current).toBe(3))

    server.replies["POST /extensions/all"] = { invalidExtensions: null }
    server.render(() => useGetAllExtensions(true))
    expect(count.current).toBe(3)
    await waitFor(() => expect(count.current).toBe(0))
    expect(server.events).toEqual([
        'POST /extensions/all {"withUpdates":false}',
        'POST /extensions/all {"withUpdates":true}',
    ])
})

test("encodes a marketplace's URL in the request", async () => {
    server.render(() => useGetMarketplaceExtensions(""))
    const other = server.render(() => useGetMarketplaceExtensions("https://a.example/list?b=1&c"))
    await waitFor(() => expect(other.current.isSuccess).toBe(true))
    expect(server.events).toEqual([
        "GET /extensions/marketplace",
        "GET /extensions/marketplace?marketplace=https%3A%2F%2Fa.example%2Flist%3Fb%3D1%26c",
    ])
    const key = ["EXTENSIONS-get-marketplace-extensions", "https://a.example/list?b=1&c"]
    expect(queryClient.getQueryData(key)).toBe("done")
})

test("reports permissions as granted only if the server confirms this", async () => {
    const settings = server.render(() => useGetPluginSettings())
    await waitFor(() => expect(settings.current.isSuccess).toBe(true))
    server.events = []
    const grant = server.render(() => useGrantPluginPermissions())

    server.replies["POST /extensions/plugin-permissions/grant"] = false
    await act(() => grant.current.mutateAsync({ id: "a", clientId: "" }))
    expect(server.events).toHaveLength(1)

    server.replies["POST /extensions/plugin-permissions/grant"] = true
    await act(() => grant.current.mutateAsync({ id: "a", clientId: "CODE:1" }))
    await waitFor(() => expect(server.events).toHaveLength(4))
    expect(server.events.slice(2)).toEqual([
        "success: Plugin permissions granted successfully.",
        "GET /extensions/plugin-settings",
    ])
})

test("keeps preferences that another device has saved, and resets emptied ones to their defaults", async () => {
    server.replies["GET /extensions/user-config/tide"] = {
        userConfig: { version: 3, fields: [{ name: "host", default: "a.example" }, { name: "key" }, { name: "sort" }] },
        savedUserConfig: { values: { host: "b.example", key: "secret", removed: "1" } },
    }
    const save = server.render(() => useSaveExtensionUserConfig("tide"))
    await act(() => save.current.mutateAsync({ host: "", sort: "name" }))
    expect(server.events[1]).toBe(
        'POST /extensions/user-config {"id":"tide","version":3,"values":{"host":"a.example","key":"secret","sort":"name"}}',
    )
})

test.each([
    ["player$$$123", "123"],
    ["player$$$123$$$more", "123"],
    ["player", ""],
    ["player-two$$$123", undefined],
])("the event %j contains the code %j for the extension `player`", (payload, code) => {
    expect(readPluginPermissionCode(payload, "player")).toBe(code)
})
