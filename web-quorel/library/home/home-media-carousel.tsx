import { type ReactElement, type Ref, useRef } from "react"
import { useAnilistListAnime } from "@/core/api/anilist"
import { useAnilistListManga } from "@/core/api/manga"
import type { AnilistPage } from "@/core/records/anilist-page"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { HomeItem, HomeItemOptions } from "@/core/records/home-item"
import { MediaCardCarousel } from "@/discover/sections/media-card-carousel"
import { byMeanScore, readMedia } from "@/discover/sections/page-media"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { EmptyNote } from "@/ui/feedback/empty-note"
import type { ShownRequest } from "@/ui/feedback/request-content"
import { useHasBeenInView } from "@/ui/foundation/use-has-been-in-view"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { HOME_ITEM_DEFINITIONS } from "./home-item-definitions"

export function HomeAnimeCarousel({ item }: { item: HomeItem }) {
    const wrapper = useRef<HTMLDivElement>(null)
    const isInView = useHasBeenInView(wrapper)
    const { season, year, ...options } = item.options ?? {}
    const request = useAnilistListAnime(
        { ...getSearchVariables(options), season: season || undefined, seasonYear: year || undefined },
        { enabled: !!options.name && isInView },
    )
    return (
        <HomeMediaCarousel
            ref={wrapper}
            item={item}
            heading={options.name || "Anime Carousel"}
            request={request}
            isInView={isInView}
            renderCard={(media) => (
                <MediaEntryCard key={media.id} type="anime" media={media} showLibraryBadge showTrailer />
            )}
        />
    )
}

export function HomeMangaCarousel({ item }: { item: HomeItem }) {
    const wrapper = useRef<HTMLDivElement>(null)
    const isInView = useHasBeenInView(wrapper)
    const options = item.options ?? {}
    const request = useAnilistListManga(
        { ...getSearchVariables(options), year: options.year || undefined },
        { enabled: !!options.name && isInView },
    )
    return (
        <HomeMediaCarousel
            ref={wrapper}
            item={item}
            heading={options.name || "Manga Carousel"}
            request={request}
            isInView={isInView}
            renderCard={(media) => <MediaEntryCard key={media.id} type="manga" media={media} />}
        />
    )
}

function getSearchVariables({ sorting, status, format, genres, countryOfOrigin }: HomeItemOptions) {
    return {
        page: 1,
        perPage: 20,
        sort: [sorting || "SCORE_DESC"],
        status: status?.length ? status : (["RELEASING", "FINISHED"] as const).slice(),
        format: format || undefined,
        genres: genres?.length ? genres : undefined,
        countryOfOrigin: countryOfOrigin || undefined,
    }
}

interface HomeMediaCarouselProps<Media> {
    ref: Ref<HTMLDivElement>
    item: HomeItem
    heading: string
    request: ShownRequest<AnilistPage<Media> | null>
    isInView: boolean
    renderCard: (media: Media) => ReactElement
}

/** A carousel of the search results, sorted by mean score. */
function HomeMediaCarousel<Media extends AnimeMedia>({
    ref,
    item,
    heading,
    request,
    isInView,
    renderCard,
}: HomeMediaCarouselProps<Media>) {
    return (
        <PageWrapper className="px-gutter pb-5">
            <div ref={ref} className="space-y-stack">
                {/* The padding leaves space for the carousel's dots next to the last line of a long name. */}
                <h2 className="wrap-anywhere font-semibold text-2xl md:pr-72">{heading}</h2>
                {isInView && !item.options?.name ? (
                    <HomeItemMissingOptionsNotice item={item} />
                ) : (
                    <MediaCardCarousel
                        request={request}
                        cards={readMedia(request.data).sort(byMeanScore).map(renderCard)}
                        emptyText="Nothing was fetched, please update your options."
                    />
                )}
            </div>
        </PageWrapper>
    )
}

export function HomeItemMissingOptionsNotice({ item: { type } }: { item: HomeItem }) {
    return (
        <EmptyNote>
            Item "{type && HOME_ITEM_DEFINITIONS[type].name}" cannot be displayed because it is missing some required
            options.
        </EmptyNote>
    )
}
