import { exposeDesktopBridge } from "./desktop-bridge"

/** What the native player's package offers a bridge script. */
interface NativePlayerBridge {
    /** Puts `mpvVorta` on the page's window. */
    exposeMpvVorta(): void
}

const ENTRY_ARGUMENT = "--native-player-bridge="
const entry = process.argv.find((argument) => argument.startsWith(ENTRY_ARGUMENT))?.slice(ENTRY_ARGUMENT.length)
if (!entry) throw new Error("The main process names no bridge of the native player")

const nativePlayer: NativePlayerBridge = require(entry)
exposeDesktopBridge()
nativePlayer.exposeMpvVorta()
