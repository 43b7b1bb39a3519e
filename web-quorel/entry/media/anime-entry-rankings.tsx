import { Heart, Trophy } from "lucide-react"
import type { ReactNode } from "react"
import type { MediaRanking } from "@/core/records/anilist-details"
import type { EntryType } from "@/core/records/list-entry"
import { useServerStatus } from "@/core/state/server-status"
import { getSeasonLabel, getUnusualFormat } from "@/entry/media/media-labels"
import { Badge } from "@/ui/feedback/badge"
import { AppLink } from "@/ui/navigation/app-link"

export interface AnimeEntryRankingsProps {
    type: EntryType
    rankings?: MediaRanking[] | null
}

/** Shows high ranks of an anime or manga, overall and within its season or year. */
export function AnimeEntryRankings({ type, rankings }: AnimeEntryRankingsProps) {
    const bestOfAll = rankings?.find((ranking) => ranking.allTime && isAmong(ranking, "RATED", 100))
    const bestOfSeason = rankings?.find((ranking) => isOfSeason(ranking) && isAmong(ranking, "RATED", 5))
    const favouriteOfSeason = rankings?.find((ranking) => isOfSeason(ranking) && isAmong(ranking, "POPULAR", 10))
    if (!bestOfAll && !favouriteOfSeason) return null

    return (
        <div
            data-anime-entry-rankings
            className="Tov-AnimeEntryRankings__container hidden flex-wrap items-center gap-2 md:flex"
        >
            {bestOfAll && (
                <RankingBadge
                    kind="all-time-highest-rated"
                    href={searchAddress(type, "SCORE_DESC", { format: bestOfAll.format })}
                    icon={<Trophy aria-hidden="true" className="text-yellow-400" />}
                >
                    {inWords(bestOfAll, "Highest Rated", formatLabel(bestOfAll))}
                </RankingBadge>
            )}
            {bestOfSeason && (
                <RankingBadge
                    kind="season-highest-rated"
                    href={searchAddress(type, "SCORE_DESC", {
                        format: bestOfSeason.format,
                        season: bestOfSeason.season,
                        year: bestOfSeason.year,
                    })}
                    icon={<Trophy aria-hidden="true" className="text-yellow-400" />}
                >
                    {inWords(bestOfSeason, seasonLabel(bestOfSeason))}
                </RankingBadge>
            )}
            {favouriteOfSeason && !bestOfSeason && (
                <RankingBadge
                    kind="season-most-popular"
                    href={searchAddress(type, "POPULARITY_DESC", {
                        format: favouriteOfSeason.format,
                        year: favouriteOfSeason.year,
                        season: favouriteOfSeason.season,
                    })}
                    icon={<Heart aria-hidden="true" className="transition-colors group-hover/ranking:text-pink-400" />}
                >
                    {inWords(
                        favouriteOfSeason,
                        "Popular",
                        formatLabel(favouriteOfSeason),
                        seasonLabel(favouriteOfSeason),
                    )}
                </RankingBadge>
            )}
        </div>
    )
}

interface RankingBadgeProps {
    kind: "all-time-highest-rated" | "season-highest-rated" | "season-most-popular"
    href: string
    icon: ReactNode
    children: string
}

function RankingBadge({ kind, href, icon, children }: RankingBadgeProps) {
    const isOffline = useServerStatus()?.isOffline === true
    const badge = (
        <Badge
            data-anime-entry-rankings-item
            {...{ [`data-anime-entry-rankings-item-${kind}`]: true }}
            size="lg"
            leftIcon={icon}
            className="group/ranking border-transparent bg-transparent px-2.5 text-gray-100 transition-colors hover:text-white"
        >
            {children}
        </Badge>
    )
    if (isOffline) return badge
    return (
        <AppLink href={href} className="rounded-full focus-ring">
            {badge}
        </AppLink>
    )
}

function isAmong({ type, rank }: MediaRanking, ranked: MediaRanking["type"], first: number): boolean {
    return type === ranked && !!rank && rank <= first
}

function isOfSeason({ season, year }: MediaRanking): boolean {
    return !!season || !!year
}

type Filters = { [name: string]: string | number | false | null | undefined }

function searchAddress(type: EntryType, sorting: string, filters: Filters): string {
    // Omit the type for anime, because that is the search's default.
    const set = Object.entries({ type: type === "manga" && type, ...filters }).filter(([, value]) => value)
    return ["/search?sorting=", sorting, ...set.map(([name, value]) => `&${name}=${value}`)].join("")
}

function inWords({ rank }: MediaRanking, ...words: (string | undefined)[]): string {
    return [`#${rank}`, ...words].filter(Boolean).join(" ")
}

function formatLabel({ format }: MediaRanking): string | undefined {
    return getUnusualFormat(format)?.replace("_", " ")
}

function seasonLabel({ season, year }: MediaRanking): string {
    return getSeasonLabel(season, year)
}
