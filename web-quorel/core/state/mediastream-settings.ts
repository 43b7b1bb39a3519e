import type { MediastreamSettings } from "../records/mediastream-settings"

/**
 * JSON template that the user can edit to customize hardware acceleration. Each line of `decodeFlags` and `encodeFlags`
 * contains an FFmpeg option and its value.
 */
const CUSTOM_ACCELERATION = [
    "{",
    '\t"name": "",',
    '\t"decodeFlags": [',
    '\t\t"-hwaccel", "",',
    '\t\t"-hwaccel_output_format", ""',
    "\t],",
    '\t"encodeFlags": [',
    '\t\t"-c:v", "",',
    '\t\t"-preset", "",',
    '\t\t"-pix_fmt", "yuv420p"',
    "\t],",
    '\t"scaleFilter": "scale=%d:%d"',
    "}",
].join("\n")

/**
 * Fills in unset values, and resets the settings for pre-transcoding and threads, which the settings page doesn't
 * offer. The server receives these values when the user saves a change.
 */
export function completeMediastreamSettings(stored: MediastreamSettings): MediastreamSettings {
    const { transcodeHwAccel, transcodePreset, transcodeHwAccelCustomSettings } = stored
    return {
        ...stored,
        transcodeHwAccel: transcodeHwAccel && transcodeHwAccel !== "none" ? transcodeHwAccel : "cpu",
        transcodePreset: transcodePreset || "fast",
        transcodeHwAccelCustomSettings: transcodeHwAccelCustomSettings || CUSTOM_ACCELERATION,
        preTranscodeEnabled: false,
        preTranscodeLibraryDir: "",
        transcodeThreads: 0,
    }
}
