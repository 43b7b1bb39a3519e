import { useServerStatus } from "../state/server-status"
import { getEntryAddress, getOfflineEntryAddress } from "./entry-address"

/** Where the page of an anime or manga is, offline the one for that. */
export function useEntryAddress(): typeof getEntryAddress {
    return useServerStatus()?.isOffline === true ? getOfflineEntryAddress : getEntryAddress
}
