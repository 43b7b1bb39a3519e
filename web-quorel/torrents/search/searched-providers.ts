import type { Extension } from "@/core/records/extension"
import { checkedStoredAtom, storedAtom } from "@/core/state/stored-atom"
import { isText } from "@/core/state/stored-values"

/** The same search also runs against the additional providers. */
export const torrentSearchAcrossProvidersAtom = storedAtom("tov-torrent-search-across-providers", false)

/** May hold providers that are no longer installed. */
export const torrentSearchExtraProviderIdsAtom = checkedStoredAtom<string[]>(
    "tov-torrent-search-extra-provider-ids",
    [],
    (stored) => (Array.isArray(stored) ? stored.filter(isText) : []),
)

/** Stands for no provider at all, in the server's settings as in the search's own choice. */
export const NO_PROVIDER = "none"

/** The one from the settings, else the first. */
export function findDefaultProviderId(providers: Extension[], setting: string | null | undefined): string {
    if (setting === NO_PROVIDER) return NO_PROVIDER
    const provider = providers.find(({ id }) => id === setting) ?? providers[0]
    return provider?.id ?? NO_PROVIDER
}

/** Of the chosen additional providers those that can be asked, each once. */
export function findExtraProviderIds(chosenIds: string[], providers: Extension[], selectedId: string): string[] {
    const isOffered = (id: string) => id !== selectedId && providers.some((provider) => provider.id === id)
    return [...new Set(chosenIds)].filter(isOffered)
}
