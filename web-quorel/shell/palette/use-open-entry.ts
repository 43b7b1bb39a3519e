import { useRouter } from "@/core/navigation/router"
import { useEntryAddress } from "@/core/navigation/use-entry-address"
import type { EntryType } from "@/core/records/list-entry"

/** Returns a function that opens the page of an anime or manga, or its offline page in offline mode. */
export function useOpenEntry() {
    const { push } = useRouter()
    const getAddress = useEntryAddress()
    return (type: EntryType, mediaId: number | null | undefined) => push(getAddress(type, mediaId))
}
