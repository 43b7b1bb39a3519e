import { getEntryAddress, getOfflineEntryAddress } from "@/core/navigation/entry-address"
import { useRouter } from "@/core/navigation/router"
import type { EntryType } from "@/core/records/list-entry"
import { useServerStatus } from "@/core/state/server-status"

/** Leads to the page of an anime or manga, offline to the one for that. */
export function useOpenEntry() {
    const { push } = useRouter()
    const getAddress = useServerStatus()?.isOffline ? getOfflineEntryAddress : getEntryAddress
    return (type: EntryType, mediaId: number | null | undefined) => push(getAddress(type, mediaId))
}
