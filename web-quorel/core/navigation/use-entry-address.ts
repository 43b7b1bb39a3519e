import { useServerStatus } from "../state/server-status"
import { getEntryAddress, getOfflineEntryAddress } from "./entry-address"

export function useEntryAddress(): typeof getEntryAddress {
    return useServerStatus()?.isOffline === true ? getOfflineEntryAddress : getEntryAddress
}
