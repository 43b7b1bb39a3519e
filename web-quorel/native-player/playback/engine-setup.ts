import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { MpvVortaMpvOptions } from "@/core/records/mpv-vorta"
import type { MpvCoreSettings } from "@/core/state/mpv-core-settings"
import { parseMpvConfig } from "./mpv-config"

const log = createLogger("MPV CORE")

/** Properties that the statistics and the timeline need, in addition to those that are always observed. */
const OBSERVED = [
    "estimated-vf-fps",
    "display-fps",
    "video-bitrate",
    "audio-bitrate",
    "file-format",
    "hwdec-current",
    "chapter-list",
    "vo-passes",
]

/** Returns the options for a new engine. The user's `mpv.conf` takes precedence over the application's defaults. */
export async function prepareEngine({ customMpvConfig, deband }: MpvCoreSettings): Promise<MpvVortaMpvOptions> {
    const { parsed } = parseMpvConfig(customMpvConfig)
    const configFile = await writeMpvConfig(customMpvConfig)
    return {
        options: {
            "keep-open": "yes",
            ...(!("hwdec" in parsed) && { hwdec: "auto-safe" }),
            ...(!("deband" in parsed) && { deband: deband ? "yes" : "no" }),
        },
        observe: OBSERVED,
        ...(configFile && { config: { files: [configFile] } }),
    }
}

/** Returns the file's path, or null if there is nothing to write or writing fails. Playback works without the file. */
async function writeMpvConfig(text: string): Promise<string | null> {
    if (!text.trim()) return null
    const write = window.desktopBridge?.mpvCore?.writeConfigFile
    if (!write) {
        toast.error("MPV config files are unavailable in this Quorel build")
        return null
    }
    try {
        return await write(text)
    } catch (error) {
        log.error("Failed to write MPV config", error)
        toast.error(getErrorText(error, "Failed to write MPV config"))
        return null
    }
}
