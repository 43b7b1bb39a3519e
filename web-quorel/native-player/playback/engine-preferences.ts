import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { mpvCoreSettingsAtom, mpvCoreShaderSettingsAtom, mpvCoreVolumeBoostAtom } from "@/core/state/mpv-core-settings"
import { clampVolumeBoost } from "@/player/logic/volume-boost"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { parseMpvConfig } from "./mpv-config"
import type { NativePlayback } from "./native-playback"
import { nativeEngineAtom, shaderDirectoryAtom } from "./playback-values"
import { applyShaderSettings, scanShaderDirectory } from "./shaders"
import { applyMpvSubtitleSettings } from "./subtitle-style"
import { watchAtoms } from "./watch-atoms"

// The functions below apply changed settings to the engine. Each returns a function that stops this.

const log = createLogger("MPV CORE")

const BOOST_FILTER = "@volume-boost"

export function syncVolumeBoost({ store }: NativePlayback): () => void {
    let boosted: MpvVortaPlayer | null = null
    return watchAtoms(
        store,
        (get) => [get(nativeEngineAtom), clampVolumeBoost(get(mpvCoreVolumeBoostAtom))],
        ([engine, factor]) => {
            if (factor > 1 && engine) {
                boosted = engine
                const filter = `${BOOST_FILTER}:lavfi=[volume=${factor},alimiter=limit=0.95:level=disabled]`
                engine.runCommand("af", "add", filter).catch(() => {
                    if (boosted === engine) boosted = null
                })
            } else if (boosted === engine) {
                boosted = null
                engine?.runCommand("af", "remove", BOOST_FILTER).catch(() => {})
            }
        },
    )
}

export function syncSubtitleStyle(playback: NativePlayback): () => void {
    const { store } = playback
    return watchAtoms(
        store,
        (get) => [get(nativeEngineAtom), get(mpvCoreSettingsAtom)],
        ([engine, settings]) => {
            // While a video loads, `NativePlayback` applies the style itself.
            if (!engine || !playback.video?.isSettled) return
            applyMpvSubtitleSettings(engine, settings).catch((error: unknown) =>
                toast.error(getErrorText(error, "Failed to apply subtitle settings")),
            )
        },
    )
}

export function syncDebanding({ store }: NativePlayback): () => void {
    return watchAtoms(
        store,
        (get) => {
            const { deband, customMpvConfig } = get(mpvCoreSettingsAtom)
            return [get(nativeEngineAtom), deband, "deband" in parseMpvConfig(customMpvConfig).parsed]
        },
        ([engine, deband, isConfigured]) => {
            if (isConfigured) log.info("Custom config has deband setting, skipping auto deband property set.")
            if (!engine || isConfigured) return
            log.info("Updating player deband option:", deband)
            engine.setProperty("deband", deband ? "yes" : "no").catch(() => {})
        },
    )
}

export function syncShaders({ store }: NativePlayback): () => void {
    const endScanning = watchAtoms(
        store,
        (get) => [get(mpvCoreShaderSettingsAtom).directory],
        ([directory]) => void scanShaderDirectory(store, directory || undefined),
    )
    const endApplying = watchAtoms(
        store,
        (get) => [get(nativeEngineAtom), get(shaderDirectoryAtom), get(mpvCoreShaderSettingsAtom)],
        ([engine]) => {
            if (engine) void applyShaderSettings(engine, store)
        },
    )
    return () => {
        endScanning()
        endApplying()
    }
}
