import { atom } from "jotai"
import type { CustomSourceListRequest } from "@/core/records/custom-source"
import type { Extension } from "@/core/records/extension"
import type { EntryType } from "@/core/records/list-entry"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { readText } from "@/core/state/stored-values"

export interface CustomSourcesParams extends Omit<CustomSourceListRequest, "provider"> {
    type: EntryType
    /** The one that `page` is of: another begins with its first page. */
    provider?: string
}

/** The extension whose works are shown. */
export const customSourcesProviderAtom = checkedStoredAtom<string | undefined>(
    "tov-custom-sources-provider",
    undefined,
    readText,
)

/** Outlives the page, but not the client. */
export const customSourcesParamsAtom = atom<CustomSourcesParams>({ type: "anime", search: "", page: 1, perPage: 100 })

/** What a source has; one that claims neither may have both. */
export function listSupportedTypes(extension: Extension | undefined): EntryType[] {
    const { supportsAnime, supportsManga } = extension?.settings ?? {}
    const types: EntryType[] = []
    if (supportsAnime || !supportsManga) types.push("anime")
    if (supportsManga || !supportsAnime) types.push("manga")
    return types
}
