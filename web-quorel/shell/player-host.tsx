import { useServerStatus } from "@/core/state/server-status"
import { MpvCore } from "@/native-player/screen/mpv-core"
import { NativePlayerHost } from "@/player/host/native-player-host"

/**
 * The built-in player that the settings choose. Both wait for the server's word from the first moment, else a click
 * right after the page has loaded would open nothing; the players themselves load when they are needed.
 */
export function PlayerHost() {
    const isMpv = useServerStatus()?.settings?.mediaPlayer?.mpvVortaEnabled === true
    return isMpv ? <MpvCore /> : <NativePlayerHost />
}
