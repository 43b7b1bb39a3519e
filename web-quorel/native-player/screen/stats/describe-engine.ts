import { redactSecrets } from "@/core/browser/redact-secrets"
import type { MpvCorePlaybackInfo } from "@/core/records/playback-info"
import type { MpvCacheState, MpvTrack } from "@/core/state/mpv-core"
import type { MpvCoreShaderSettings } from "@/core/state/mpv-core-settings"
import type { StatsRow } from "@/player/interface/stats/describe-playback"
import { formatPlaybackTime } from "@/player/logic/playback-time"
import { toFiniteOrNull } from "../../engine/mpv-values"

type Properties = { [property: string]: unknown }

/** Times are in seconds. */
export interface EngineFacts {
    info: MpvCorePlaybackInfo | null
    tracks: MpvTrack[]
    diagnostics: Properties
    frameDrops: { [counter: string]: number }
    cache: MpvCacheState | null
    currentTime: number
    duration: number
    /** Position up to which the video has been loaded. */
    buffered: number
    isBuffering: boolean
    speed: number
    shaders: MpvCoreShaderSettings
    container: { width: number; height: number }
}

const UNKNOWN = "unknown"
const MEGABYTE = 1024 * 1024

export function describeEngine(facts: EngineFacts): StatsRow[] {
    const { info, tracks, diagnostics, frameDrops, speed } = facts
    const params = (diagnostics["video-params"] ?? {}) as Properties
    const find = (type: string) => tracks.find((track) => track.type === type && track.selected)
    const drops = (...names: string[]) => names.map((name) => frameDrops[name] ?? 0).join(" / ")
    const color = describeColor(params)
    const renderTime = listPasses(diagnostics["vo-passes"]).reduce((sum, { time }) => sum + time, 0)
    const avSync = toFiniteOrNull(diagnostics.avsync)

    const rows: (StatsRow | false)[] = [
        ["Source", redactSecrets(info?.streamPath || info?.playbackUri) || UNKNOWN],
        ["Display / Video", `${formatSize(facts.container)} / ${describeVideoSize(params, find("video"))}`],
        ["Video", describeTrack(find("video"), diagnostics["video-bitrate"], 1_000_000, 2, "Mbps")],
        color !== "" && ["Color / Format", color],
        ["Audio", describeTrack(find("audio"), diagnostics["audio-bitrate"], 1000, 0, "kbps")],
        ["Framerate", describeFrameRate(diagnostics, find("video"))],
        ["Frame Drops (Output / Decoder)", drops("frame-drop-count", "decoder-frame-drop-count")],
        ["Presenter Drops (Queue / Browser)", drops("presenter-queue-drops", "presenter-browser-drops")],
        renderTime > 0 && ["Avg Render Time", `${renderTime.toFixed(2)} ms`],
        ["A/V Sync", avSync === null ? UNKNOWN : `${(avSync * 1000).toFixed(1)} ms`],
        ["Buffer Ahead", describeBuffer(facts)],
        ["Playback Rate", `${speed.toFixed(2)}x`],
        ["Time / Duration", describeTime(facts)],
        ["Hardware Decode", String(diagnostics["hwdec-current"] || "no")],
        ["Container", String(diagnostics["file-format"] || info?.mimeType || UNKNOWN)],
        describeShaders(facts.shaders),
    ]
    return rows.filter((row) => row !== false)
}

/** Returns the steps in which the engine renders a frame, with their average duration in ms. */
export function listPasses(passes: unknown): { name: string; time: number }[] {
    const fresh = (passes as { fresh?: unknown } | null | undefined)?.fresh
    if (!Array.isArray(fresh)) return []
    return fresh.map(({ desc, avg, last }: { desc?: string; avg?: number; last?: number }, index) => ({
        name: desc || `pass-${index}`,
        time: (avg || last || 0) / 1_000_000,
    }))
}

function formatSize({ width, height }: { width: number; height: number }): string {
    return `${width || "?"}x${height || "?"}`
}

function describeVideoSize({ dw, dh, w, h }: Properties, track: MpvTrack | undefined): string {
    const first = (...sizes: unknown[]) => Number(sizes.find(Boolean) ?? 0)
    return formatSize({ width: first(dw, w, track?.["demux-w"]), height: first(dh, h, track?.["demux-h"]) })
}

function describeColor({ pixelformat, colormatrix, primaries, colorlevels }: Properties): string {
    const levels = colorlevels && `${colorlevels} range`
    return [pixelformat, colormatrix, primaries !== colormatrix && primaries, levels].filter(Boolean).join(" - ")
}

function describeTrack(
    track: MpvTrack | undefined,
    reportedBitrate: unknown,
    unit: number,
    digits: number,
    unitName: string,
): string {
    const { codec, lang, title } = track ?? {}
    const bitrate = Number(reportedBitrate || track?.["demux-bitrate"] || 0)
    return [
        codec || UNKNOWN,
        lang && ` [${lang.toUpperCase()}]`,
        title && ` - ${title}`,
        bitrate > 0 && ` @ ${(bitrate / unit).toFixed(digits)} ${unitName}`,
    ]
        .filter(Boolean)
        .join("")
}

function describeFrameRate(diagnostics: Properties, track: MpvTrack | undefined): string {
    const rate = Number(diagnostics["estimated-vf-fps"] || track?.["demux-fps"] || 0)
    const display = Number(diagnostics["display-fps"] || 0)
    const displayRate = display > 0 ? ` (Display: ${display.toFixed(2)} Hz)` : ""
    return (rate > 0 ? `${rate.toFixed(2)} fps` : UNKNOWN) + displayRate
}

function describeBuffer({ cache, buffered, currentTime, isBuffering }: EngineFacts): string {
    const ahead = toFiniteOrNull(cache?.["cache-duration"]) ?? buffered - currentTime
    const size = (cache?.["total-bytes"] || cache?.["fw-bytes"] || 0) / MEGABYTE
    const sizeText = size > 0 ? ` (${size.toFixed(1)} MB)` : ""
    return `${Math.max(ahead, 0).toFixed(2)} s${sizeText}${isBuffering ? " - buffering" : ""}`
}

function describeTime({ currentTime, duration }: EngineFacts): string {
    const remaining = formatPreciseTime(Math.max(duration - currentTime, 0))
    return `${formatPreciseTime(currentTime)} / ${formatPreciseTime(duration)} (Remaining: ${remaining})`
}

function formatPreciseTime(time: number): string {
    // Round first, because 1.15 * 100 is slightly less than 115.
    const hundredths = Math.floor(Number((time * 100).toFixed(4)) % 100)
    return `${formatPlaybackTime(time)}.${String(hundredths).padStart(2, "0")}`
}

function describeShaders({
    mode,
    anime4kMode,
    anime4kQuality,
    customShaders,
}: MpvCoreShaderSettings): StatsRow | false {
    if (mode === "off") return false
    if (mode === "custom") return ["Shaders", `Custom (${customShaders.length} active)`]
    return ["Shaders", `Anime4K (${anime4kMode}) - ${anime4kQuality.toUpperCase()}`]
}
