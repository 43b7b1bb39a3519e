import type { Extension } from "@/core/records/extension"
import { checkedStoredAtom, storedAtom } from "@/core/state/stored-atom"
import { isText } from "@/core/state/stored-values"

/** Whether the search also uses the additional providers. */
export const torrentSearchAcrossProvidersAtom = storedAtom("tov-torrent-search-across-providers", false)

/** IDs of the additional providers. Some may no longer be installed. */
export const torrentSearchExtraProviderIdsAtom = checkedStoredAtom<string[]>(
    "tov-torrent-search-extra-provider-ids",
    [],
    (stored) => (Array.isArray(stored) ? stored.filter(isText) : []),
)

/** Value for "no provider", in the server's settings and in the search's provider field. */
export const NO_PROVIDER = "none"

/** Returns the ID of the provider in the settings or, if that provider isn't installed, of the first installed one. */
export function findDefaultProviderId(providers: Extension[], setting: string | null | undefined): string {
    if (setting === NO_PROVIDER) return NO_PROVIDER
    const provider = providers.find(({ id }) => id === setting) ?? providers[0]
    return provider?.id ?? NO_PROVIDER
}

/**
 * Returns the IDs of the selected additional providers that are installed, without duplicates and without the main
 * provider.
 */
export function findExtraProviderIds(chosenIds: string[], providers: Extension[], selectedId: string): string[] {
    const isOffered = (id: string) => id !== selectedId && providers.some((provider) => provider.id === id)
    return [...new Set(chosenIds)].filter(isOffered)
}
