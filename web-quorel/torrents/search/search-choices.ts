import type { AnimeMedia, MediaTitle } from "@/core/records/anime-media"
import type { Extension, SmartSearchFilter } from "@/core/records/extension"
import type { TorrentSearchVariables } from "@/core/records/torrent"

export type TorrentSearchType = TorrentSearchVariables["type"]

/** How the user wants to search, as far as the selected provider can. */
export interface SearchChoices {
    type: TorrentSearchType
    batch: boolean
    bestRelease: boolean
    /** The provider, and whether it searches smartly, when the type was last decided. */
    typeDecidedFor?: string
}

export function takesFilter(provider: Extension | undefined, filter: SmartSearchFilter): boolean {
    return provider?.settings?.smartSearchFilters?.includes(filter) ?? false
}

/** Another provider begins with a smart search, if it can. What it can't do is switched off, and stays so. */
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

/** A smart search knows the titles by itself; a simple one begins with the title as torrents write it. */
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

/** The order of the members is the server's. */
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
