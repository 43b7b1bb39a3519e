/*
 * Puts server statuses into the app's store and checks which features the hooks derive from them.
 * `useStatusFacts` merges the results of the hooks into one object, so a table row names only the
 * facts that differ from `nothing`. The last test checks the identity of a hook's result rather
 * than its content.
 */
import { act, renderHook } from "@testing-library/react"
import { expect, test } from "vitest"
import type { ServerStatus } from "../records/server-status"
import { appStore } from "./app-store"
import {
    serverStatusAtom,
    useHasDebridService,
    useHasOnlineStreaming,
    useHasStreamingEnabled,
    useHasTorrentProvider,
    useHasTorrentStreaming,
    useIsSimulatedUser,
    useSelectedDebridService,
} from "./server-status"

/**
 * Merging works because the hooks return objects with different property names, so none overwrites
 * another's result.
 */
function useStatusFacts() {
    return {
        isSimulatedUser: useIsSimulatedUser(),
        ...useHasTorrentProvider(),
        ...useHasDebridService(),
        ...useHasTorrentStreaming(),
        ...useHasOnlineStreaming(),
        ...useSelectedDebridService(),
        ...useHasStreamingEnabled(),
    }
}

const nothing = {
    isSimulatedUser: false,
    hasTorrentProvider: false,
    hasDebridService: false,
    hasTorrentStreaming: false,
    hasOnlineStreaming: false,
    selectedDebridService: undefined,
    hasStreamingEnabled: false,
    hasTorrentOrDebridInclusion: false,
}

// A selected debrid service is reported even if it's "" or "none", whereas `hasDebridService` also
// requires a real provider. Including torrent streams in the library counts only while torrent
// streaming is enabled, so the last row changes nothing.
test.each<[ServerStatus | undefined, object]>([
    [undefined, {}],
    [{ user: null, settings: null, debridSettings: null, torrentstreamSettings: null }, {}],
    [{ user: { isSimulated: true } }, { isSimulatedUser: true }],
    [{ settings: { library: { torrentProvider: "" } } }, {}],
    [{ settings: { library: { torrentProvider: "none" } } }, {}],
    [{ settings: { library: { torrentProvider: "nyaa" } } }, { hasTorrentProvider: true }],
    [{ settings: { library: { enableOnlinestream: true } } }, { hasOnlineStreaming: true, hasStreamingEnabled: true }],
    [{ debridSettings: { enabled: true, provider: "" } }, { selectedDebridService: "" }],
    [{ debridSettings: { enabled: true, provider: "none" } }, { selectedDebridService: "none" }],
    [
        { debridSettings: { enabled: true, provider: "torbox", includeDebridStreamInLibrary: true } },
        {
            hasDebridService: true,
            selectedDebridService: "torbox",
            hasStreamingEnabled: true,
            hasTorrentOrDebridInclusion: true,
        },
    ],
    [{ torrentstreamSettings: { enabled: true } }, { hasTorrentStreaming: true, hasStreamingEnabled: true }],
    [{ torrentstreamSettings: { enabled: false, includeInLibrary: true } }, {}],
])("derives the available features from the status %j", (status, facts) => {
    // The hooks are rendered without a Jotai provider, so they read the default store. The test
    // relies on `appStore` being that store.
    appStore.set(serverStatusAtom, status)
    expect(renderHook(useStatusFacts).result.current).toEqual({ ...nothing, ...facts })
})

test("a hook returns the same object as long as its values don't change", () => {
    appStore.set(serverStatusAtom, { settings: { library: { torrentProvider: "nyaa" } } })
    const { result } = renderHook(useHasTorrentProvider)
    const before = result.current
    // The status is a new object with another version and provider, but "nyaa" and "tosho" both
    // result in `hasTorrentProvider: true`.
    act(() => appStore.set(serverStatusAtom, { version: "3", settings: { library: { torrentProvider: "tosho" } } }))
    expect(result.current).toBe(before)
})
