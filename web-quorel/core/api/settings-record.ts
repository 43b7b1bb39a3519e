import type { DebridSettings, DummyDebridSettings } from "../records/debrid"
import type { MediastreamSettings } from "../records/mediastream-settings"
import type { TorrentstreamSettings } from "../records/torrent-stream"
import { completeMediastreamSettings } from "../state/mediastream-settings"
import { queryClient } from "../state/query-client"
import { API_ENDPOINTS, type EndpointGroup, type OperationName } from "./endpoints"
import { requireRecord, useRecordChange } from "./record-change"
import { tovFetch } from "./request"
import { invalidate } from "./success-steps"

/**
 * Makes the hook that changes settings with a record of their own, which the status carries, too. It says nothing of
 * its success: its senders save other things with them.
 *
 * `settingsRecord("DEBRID", "GetDebridSettings", "SaveDebridSettings").of<DebridSettings>()` gives
 * `useSaveDebridSettings()`.
 */
function settingsRecord<Group extends EndpointGroup>(
    group: Group,
    reading: OperationName<Group>,
    saving: OperationName<Group>,
) {
    const { key, methods, endpoint } = API_ENDPOINTS[group][reading]
    return {
        /** `complete` puts the whole record in order: it adds what the server lacks, say. */
        of<Settings extends object>(complete = (settings: Settings) => settings) {
            return () =>
                useRecordChange(API_ENDPOINTS[group][saving], {
                    record: key,
                    build: async (change: Settings) => {
                        const stored = requireRecord(await tovFetch<Settings>({ endpoint, method: methods[0] }))
                        return { settings: complete({ ...stored, ...change }) }
                    },
                    onSuccess: [(_, { settings }) => queryClient.setQueryData([key], settings)],
                    refetches: [invalidate(group, reading), invalidate("STATUS", "GetStatus")],
                })
        },
    }
}

// Together here, since only settings screens load them.

export const useSaveMediastreamSettings = settingsRecord(
    "MEDIASTREAM",
    "GetMediastreamSettings",
    "SaveMediastreamSettings",
).of<MediastreamSettings>(completeMediastreamSettings)

export const useSaveTorrentstreamSettings = settingsRecord(
    "TORRENTSTREAM",
    "GetTorrentstreamSettings",
    "SaveTorrentstreamSettings",
).of<TorrentstreamSettings>()

/** This provider needs no key. */
const SIMULATED = "dummy"

export const useSaveDebridSettings = settingsRecord(
    "DEBRID",
    "GetDebridSettings",
    "SaveDebridSettings",
).of<DebridSettings>((settings) => (settings.provider === SIMULATED ? { ...settings, apiKey: "" } : settings))

export const useSaveDummyDebridSettings = settingsRecord(
    "DEBRID",
    "GetDummyDebridSettings",
    "SaveDummyDebridSettings",
).of<DummyDebridSettings>()
