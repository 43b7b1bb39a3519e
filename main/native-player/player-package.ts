import { isAbsolute, join } from "node:path"
import { app } from "electron"
import { clearTemporarySubtitles } from "./temporary-subtitles"

/** What the package's main entry offers. */
interface NativePlayer {
    registerMpvVortaIpc(options: {
        loader: { baseDirectory: string }
    }): NativePlayerHandle | Promise<NativePlayerHandle>
}

interface NativePlayerHandle {
    dispose(): void
}

let handle: NativePlayerHandle | undefined

/** The file of one half of the package, which is a module's name or a folder. */
function resolveEntry(half: "main" | "bridge") {
    const name = process.env.QUOREL_NATIVE_PLAYER ?? "@mpv-vorta"
    return require.resolve(isAbsolute(name) ? join(name, `${half}.cjs`) : `${name}/${half}`)
}

/** What the main window's bridge script loads. */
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
