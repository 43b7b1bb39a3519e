import type { MediastreamSettings } from "../records/mediastream-settings"

/** Template for custom hardware acceleration. The lists contain pairs of an FFmpeg option and its value. */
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
 * Fills in unset values and resets settings that this client doesn't offer. The result is saved with the next change.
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
