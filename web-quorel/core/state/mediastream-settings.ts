import type { MediastreamSettings } from "../records/mediastream-settings"

/** Each pair is a flag of FFmpeg with its value. */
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

/** What the server lacks has a value of its own here, and is saved with whatever is changed. */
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
