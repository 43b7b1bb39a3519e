import { isAbsolute, join } from "node:path"
import { app } from "electron"
import { clearTemporarySubtitles } from "./temporary-subtitles"

/** The exports of the native player's package for the main process. */
interface NativePlayer {
    registerMpvVortaIpc(options: {
        loader: { baseDirectory: string }
    }): NativePlayerHandle | Promise<NativePlayerHandle>
}

interface NativePlayerHandle {
    dispose(): void
}

let handle: NativePlayerHandle | undefined

/**
 * Returns the path of the native player's script for the main process or for the preload script. `QUOREL_NATIVE_PLAYER`
 * can specify another package, by its name or by the absolute path of its folder.
 */
function resolveEntry(half: "main" | "bridge") {
    const name = process.env.QUOREL_NATIVE_PLAYER ?? "@mpv-vorta"
    return require.resolve(isAbsolute(name) ? join(name, `${half}.cjs`) : `${name}/${half}`)
}

/** Returns the path of the native player's script that the main window's preload script loads. */
export const getNativePlayerBridge = () => resolveEntry("bridge")

export async function initializeMpvCore() {
    const { registerMpvVortaIpc }: NativePlayer = require(resolveEntry("main"))
    handle = await registerMpvVortaIpc({ loader: { baseDirectory: app.getAppPath() } })
    clearTemporarySubtitles()
}

export function disposeMpvCore() {
    handle?.dispose()
    handle = undefined
    clearTemporarySubtitles()
}
