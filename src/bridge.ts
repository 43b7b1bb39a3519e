import { exposeDesktopBridge } from "./desktop-bridge"

/** The part of the native player's package that the preload script uses. */
interface NativePlayerBridge {
    /** Adds `mpvVorta` to the page's `window`. */
    exposeMpvVorta(): void
}

const ENTRY_ARGUMENT = "--native-player-bridge="
const entry = process.argv.find((argument) => argument.startsWith(ENTRY_ARGUMENT))?.slice(ENTRY_ARGUMENT.length)
if (!entry) throw new Error("The main process hasn't passed the path of the native player's bridge")

const nativePlayer: NativePlayerBridge = require(entry)
exposeDesktopBridge()
nativePlayer.exposeMpvVorta()
