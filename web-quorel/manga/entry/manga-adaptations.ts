import type { MediaRelationEdge } from "@/core/records/anilist-details"
import type { MangaEntryDetails } from "@/core/records/manga"

const MAX_ADAPTATIONS = 3
const FORMATS = ["TV", "MOVIE", "TV_SHORT"]

/** Returns the first few anime series and movies related to a manga, with TV series first. */
export function listAdaptations({ relations }: MangaEntryDetails): MediaRelationEdge[] {
    const isSeries = ({ node }: MediaRelationEdge) => node?.format === "TV"
    return (relations?.edges ?? [])
        .filter((edge) => edge?.node?.type === "ANIME" && FORMATS.includes(edge.node.format ?? ""))
        .slice(0, MAX_ADAPTATIONS)
        .sort((one, other) => Number(isSeries(other)) - Number(isSeries(one)))
}
