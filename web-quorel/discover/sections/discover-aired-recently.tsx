import { getUnixTime, subDays } from "date-fns"
import { useState } from "react"
import { useAnilistListRecentAiringAnime } from "@/core/api/anilist"
import type { AnilistAiringSchedule } from "@/core/records/anilist-page"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { getAiringDate } from "@/entry/media/airing-date"
import { useTimedRerender } from "@/ui/dates/use-today"
import { AppLayoutStack } from "@/ui/layout/app-layout"
import { filterAirings } from "../airings"
import { MediaCardCarousel } from "./media-card-carousel"
import { formatShortRelativeTime } from "./short-relative-time"

/** Up to 50 episodes that aired in the last two weeks. */
export function DiscoverAiredRecently() {
    useTimedRerender()
    const [now] = useState(() => new Date())
    const request = useAnilistListRecentAiringAnime({
        page: 1,
        perPage: 50,
        airingAt_greater: getUnixTime(subDays(now, 14)),
        airingAt_lesser: getUnixTime(now),
    })
    const airings = filterAirings(request.data)
    if (request.data !== undefined && airings.length === 0) return null
    return (
        <AppLayoutStack>
            <h2 className="font-semibold text-2xl">Aired Recently</h2>
            <MediaCardCarousel
                request={request}
                cards={airings.map((airing) => (
                    <MediaEntryCard
                        key={airing.id}
                        type="anime"
                        media={airing.media}
                        showLibraryBadge
                        showTrailer
                        hideReleasingBadge
                        overlay={<AiredEpisode airing={airing} />}
                    />
                ))}
            />
        </AppLayoutStack>
    )
}

function AiredEpisode({ airing }: { airing: AnilistAiringSchedule }) {
    const { episode, media } = airing
    const date = getAiringDate(airing)
    return (
        <div className="absolute top-0 right-0 flex flex-col items-end rounded-tr-xl rounded-bl-xl bg-background/92 px-3 py-1.5 text-right tabular-nums">
            {media?.format === "MOVIE" ? (
                <span className="font-semibold text-sm">Movie</span>
            ) : (
                <span className="text-muted-highlight text-sm">
                    <span className="font-semibold text-foreground text-lg">{episode}</span>/{media?.episodes || "-"}
                </span>
            )}
            {date && <span className="text-muted-highlight text-xs">{formatShortRelativeTime(date)}</span>}
        </div>
    )
}
