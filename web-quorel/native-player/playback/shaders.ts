/*
 * Keeps the list of shaders found on disk and turns the shader settings into file paths for the
 * engine. A scan stores its result in shaderDirectoryAtom, and applying the settings scans first
 * if that list is still empty, then resolves the chosen mode against it. Failures in both paths
 * become text in shaderProblemAtom instead of rejections.
 */
import { getErrorText } from "@/core/browser/error-text"
import { mpvCoreShaderSettingsAtom } from "@/core/state/mpv-core-settings"
import type { ShaderList } from "../../../src/channels"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { resolveAnime4KShaderPaths } from "./anime4k-shaders"
import { shaderDirectoryAtom, shaderProblemAtom } from "./playback-values"
import type { Store } from "./watch-atoms"

/** Updates the list of available shaders from a folder, by default the application's own. */
export async function scanShaderDirectory(store: Store, directory?: string): Promise<void> {
    try {
        const found = await listShaders(directory)
        // Without the desktop bridge there is nothing to list, so the atoms keep their values.
        if (!found) return
        store.set(shaderDirectoryAtom, found)
        store.set(shaderProblemAtom, null)
        // Stores the folder that was actually listed, which after a fallback may not be the
        // requested one.
        store.set(mpvCoreShaderSettingsAtom, (settings) =>
            settings.directory === found.directory ? settings : { ...settings, directory: found.directory },
        )
    } catch (error) {
        store.set(shaderDirectoryAtom, null)
        store.set(shaderProblemAtom, getErrorText(error))
    }
}

async function listShaders(directory: string | undefined): Promise<ShaderList | undefined> {
    const bridge = window.desktopBridge?.mpvCore
    if (!directory) return bridge?.getAnime4KDirectory()
    // Fall back to the application's own folder, because the chosen one may have been deleted.
    return bridge?.scanAnime4KDirectory(directory).catch(() => bridge.getAnime4KDirectory())
}

/** Applies the chosen shaders to the engine, or none if a preset's files are missing. */
export async function applyShaderSettings(engine: MpvVortaPlayer, store: Store): Promise<void> {
    const { mode } = store.get(mpvCoreShaderSettingsAtom)
    try {
        // A failed scan doesn't throw, so the choice below can still meet a null list. Mode "off"
        // needs no list and skips the scan.
        if (mode !== "off" && !store.get(shaderDirectoryAtom)) await scanShaderDirectory(store, getDirectory(store))
        // Reads the settings again, because the scan may have just changed them.
        const { paths, problem } = chooseShaders(store)
        await engine.setShaders(paths)
        store.set(shaderProblemAtom, problem)
    } catch (error) {
        store.set(shaderProblemAtom, getErrorText(error))
    }
}

export function getDirectory(store: Store): string | undefined {
    return store.get(mpvCoreShaderSettingsAtom).directory || undefined
}

function chooseShaders(store: Store): { paths: string[]; problem: string | null } {
    const { mode, anime4kMode, anime4kQuality, customShaders } = store.get(mpvCoreShaderSettingsAtom)
    const directory = store.get(shaderDirectoryAtom)
    if (mode === "off") return { paths: [], problem: null }
    if (mode === "custom") {
        // Keeps the user's order and drops names that aren't in the list: "b", "x", "a" without an
        // "x" gives the paths of "b" and "a".
        const paths = customShaders.flatMap((name) => directory?.shaders.find((each) => each.name === name)?.path ?? [])
        return { paths, problem: null }
    }
    const { paths, missing } = resolveAnime4KShaderPaths(directory, anime4kMode, anime4kQuality)
    return missing.length > 0 ? { paths: [], problem: `Missing ${missing.join(", ")}` } : { paths, problem: null }
}
