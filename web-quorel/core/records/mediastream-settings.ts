import type { OpenUnion, Received } from "./received"

export type TranscodeHwAccel = "none" | "cpu" | "nvidia" | "qsv" | "qsv-low-power" | "vaapi" | "videotoolbox" | "custom"

export type TranscodePreset = "ultrafast" | "superfast" | "veryfast" | "fast" | "medium"

/** The server's settings for streaming local files, with or without transcoding. */
export type MediastreamSettings = Received<{
    transcodeEnabled: boolean
    transcodeHwAccel: OpenUnion<TranscodeHwAccel>
    transcodePreset: OpenUnion<TranscodePreset>
    disableAutoSwitchToDirectPlay: boolean
    directPlayOnly: boolean
    ffmpegPath: string
    ffprobePath: string
    /** JSON. Only used if `transcodeHwAccel` is "custom". */
    transcodeHwAccelCustomSettings: string
    preTranscodeEnabled: boolean
    preTranscodeLibraryDir: string
    transcodeThreads: number
    updatedAt: string
}>

export interface SaveMediastreamSettingsRequest {
    settings: MediastreamSettings
}
