import { useServerStatus } from "@/core/state/server-status"
import { MpvCore, NativePlayerHost } from "./places"

/** The built-in player that the settings choose. Only its code is loaded. */
export function PlayerHost() {
    const isMpv = useServerStatus()?.settings?.mediaPlayer?.mpvVortaEnabled === true
    return isMpv ? <MpvCore /> : <NativePlayerHost />
}
