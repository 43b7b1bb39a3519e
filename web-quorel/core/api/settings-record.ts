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
 * Creates a hook that changes settings that the server stores in a separate record. Also refetches the status, because
 * it contains most of these settings. Success shows no toast, because the callers show one.
 *
 * `settingsRecord("DEBRID", "GetDebridSettings", "SaveDebridSettings").of<DebridSettings>()` creates
 * `useSaveDebridSettings()`.
 */
function settingsRecord<Group extends EndpointGroup>(
    group: Group,
    reading: OperationName<Group>,
    saving: OperationName<Group>,
) {
    const { key, methods, endpoint } = API_ENDPOINTS[group][reading]
    return {
        /** `complete` adjusts the whole record before it's sent, for example to fill in missing members. */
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

// These hooks are in a separate file, so that pages that don't change settings don't load them.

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

/** The simulated debrid provider, which needs no API key. */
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
