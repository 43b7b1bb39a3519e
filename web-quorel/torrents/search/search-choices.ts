import type { AnimeMedia, MediaTitle } from "@/core/records/anime-media"
import type { Extension, SmartSearchFilter } from "@/core/records/extension"
import type { TorrentSearchVariables } from "@/core/records/torrent"

export type TorrentSearchType = TorrentSearchVariables["type"]

/** The user's search options, limited to those that the selected provider supports. */
export interface SearchChoices {
    type: TorrentSearchType
    batch: boolean
    bestRelease: boolean
    /**
     * The provider's ID and whether it supports smart searches, such as "tidewire true". `type` is reset when this
     * changes.
     */
    typeDecidedFor?: string
}

export function takesFilter(provider: Extension | undefined, filter: SmartSearchFilter): boolean {
    return provider?.settings?.smartSearchFilters?.includes(filter) ?? false
}

/**
 * When the provider changes, resets the search type to "smart", or to "simple" if the provider doesn't support smart
 * searches. Also turns off options that the provider doesn't support. They stay off when the provider changes again.
 */
export function fitToProvider(choices: SearchChoices, provider: Extension | undefined): SearchChoices {
    if (!provider) return choices
    const canSmartSearch = provider.settings?.canSmartSearch ?? false
    const typeDecidedFor = `${provider.id} ${canSmartSearch}`
    const smartOr = typeDecidedFor === choices.typeDecidedFor ? choices.type : "smart"
    const fitted: SearchChoices = {
        type: canSmartSearch ? smartOr : "simple",
        batch: choices.batch && takesFilter(provider, "batch"),
        bestRelease: choices.bestRelease && takesFilter(provider, "bestReleases"),
        typeDecidedFor,
    }
    const isSame =
        fitted.type === choices.type &&
        fitted.batch === choices.batch &&
        fitted.bestRelease === choices.bestRelease &&
        fitted.typeDecidedFor === choices.typeDecidedFor
    return isSame ? choices : fitted
}

/**
 * Returns the initial query: the anime's title without colons and hyphens. Empty for smart searches, because they use
 * the anime's titles.
 */
export function getFirstQuery(type: TorrentSearchType, title: MediaTitle | null | undefined): string {
    if (type === "smart") return ""
    return (title?.romaji || title?.english || title?.userPreferred || "").replace(/[:-]/g, "")
}

interface RequestedSearch {
    media: AnimeMedia
    absoluteOffset: number
    choices: SearchChoices
    query: string
    episodeNumber: number
    resolution: string
    providerIds: string[]
}

export function createSearchRequest({
    media,
    absoluteOffset,
    choices: { type, batch, bestRelease },
    query,
    episodeNumber,
    resolution,
    providerIds,
}: RequestedSearch): TorrentSearchVariables {
    return {
        query: query.trim().toLowerCase(),
        episodeNumber,
        batch,
        media,
        absoluteOffset,
        resolution,
        type,
        provider: providerIds.join(","),
        bestRelease: type === "smart" && bestRelease,
    }
}
