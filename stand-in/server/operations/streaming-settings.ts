/*
 * Provides the initial settings for debrid, torrent and media streaming, and the function that
 * saves changes to them. Every settings function returns a new object, so server states don't
 * share one by accident. The same function is also the key for `state.get`, through which readers
 * see what `saveSettings` has written.
 */
import type { DebridSettings, DummyDebridSettings } from "@/core/records/debrid"
import type { MediastreamSettings } from "@/core/records/mediastream-settings"
import type { TorrentstreamSettings } from "@/core/records/torrent-stream"
import type { Call } from "../operation"
import type { ServerState } from "../server-state"

export const debridSettings = (): DebridSettings => ({
    enabled: true,
    provider: "realdebrid",
    apiKey: "glittering-key",
    includeDebridStreamInLibrary: false,
    streamAutoSelect: false,
    streamPreferredResolution: "1080",
})

export const dummyDebridSettings = (): DummyDebridSettings => ({
    enabled: false,
    profileName: "Sample",
    fallbackFilePath: "",
    files: [],
    cached: false,
    readyDelayMs: 5000,
    progressIntervalMs: 500,
    firstByteDelayMs: 200,
    bandwidthBytesPerSecond: 20_000_000,
    chunkSize: 262_144,
    jitterMs: 50,
})

export const torrentstreamSettings = (): TorrentstreamSettings => ({
    enabled: true,
    autoSelect: false,
    preferredResolution: "1080",
    includeInLibrary: false,
    addToLibrary: false,
    downloadDir: "",
    torrentClientHost: "",
    torrentClientPort: 43213,
    disableIPV6: false,
    streamUrlAddress: "",
    slowSeeding: false,
    preloadNextStream: true,
    disableAcceleratedStartup: false,
})

export const mediastreamSettings = (): MediastreamSettings => ({
    transcodeEnabled: true,
    transcodeHwAccel: "cpu",
    transcodePreset: "fast",
    disableAutoSwitchToDirectPlay: false,
    directPlayOnly: false,
    ffmpegPath: "ffmpeg",
    ffprobePath: "ffprobe",
    transcodeHwAccelCustomSettings: "",
    preTranscodeEnabled: false,
    preTranscodeLibraryDir: "",
    transcodeThreads: 0,
})

/**
 * Changes the stored object in place, so members that `settings` lacks keep their values: saving
 * only `autoSelect` leaves the torrent client's port at 43213. Nested values are replaced whole.
 * The time comes last and overrides an `updatedAt` that the client sent back.
 */
export function saveSettings<Settings extends object>(
    { state }: Call,
    part: (state: ServerState) => Settings,
    settings: Settings,
) {
    Object.assign(state.get(part), settings, { updatedAt: new Date().toISOString() })
}
