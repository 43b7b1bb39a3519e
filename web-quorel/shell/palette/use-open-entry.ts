import { useRouter } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import type { EntryType } from "@/core/records/list-entry"

/** Leads to the page of an anime or manga, offline to the one for that. */
export function useOpenEntry() {
    const { push } = useRouter()
    const getAddress = useEntryAddress()
    return (type: EntryType, mediaId: number | null | undefined) => push(getAddress(type, mediaId))
}
