import { atom } from "jotai"
import type { CustomSourceListRequest } from "@/core/records/custom-source"
import type { Extension } from "@/core/records/extension"
import type { EntryType } from "@/core/records/list-entry"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { readText } from "@/core/state/stored-values"

export interface CustomSourcesParams extends Omit<CustomSourceListRequest, "provider"> {
    type: EntryType
    /** The source that `page` belongs to. Any other source starts at its first page. */
    provider?: string
}

/** Id of the custom source that was last shown. */
export const customSourcesProviderAtom = checkedStoredAtom<string | undefined>(
    "tov-custom-sources-provider",
    undefined,
    readText,
)

/** Kept when the user leaves the page, but not after a reload. */
export const customSourcesParamsAtom = atom<CustomSourcesParams>({ type: "anime", search: "", page: 1, perPage: 100 })

/** Returns the media types that a source supports, or both if it declares neither. */
export function listSupportedTypes(extension: Extension | undefined): EntryType[] {
    const { supportsAnime, supportsManga } = extension?.settings ?? {}
    const types: EntryType[] = []
    if (supportsAnime || !supportsManga) types.push("anime")
    if (supportsManga || !supportsAnime) types.push("manga")
    return types
}
