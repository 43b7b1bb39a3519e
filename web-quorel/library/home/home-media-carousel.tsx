import { type ReactNode, type Ref, useRef } from "react"
import { useAnilistListAnime } from "@/core/api/anilist"
import { useAnilistListManga } from "@/core/api/manga"
import type { AnilistPage } from "@/core/records/anilist-page"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { HomeItem, HomeItemOptions } from "@/core/records/home-item"
import { MediaEntryCardSkeleton } from "@/discover/media-entry-card-skeleton"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { cn } from "@/ui/foundation/class-names"
import { useHasBeenInView } from "@/ui/foundation/use-has-been-in-view"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { Carousel, CarouselContent, CarouselDotButtons, CarouselItem, type CarouselOptions } from "@/ui/media/carousel"
import { COVER_SLIDE_CLASS, TO_PAGE_EDGE } from "../collection/library-entry-carousel"
import { HOME_ITEM_DEFINITIONS } from "./home-item-definitions"

const FREE_DRAGGING: CarouselOptions = { align: "start", dragFree: true }
const PLACEHOLDERS = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]

export function HomeAnimeCarousel({ item }: { item: HomeItem }) {
    const wrapper = useRef<HTMLDivElement>(null)
    const isInView = useHasBeenInView(wrapper)
    const { season, year, ...options } = item.options ?? {}
    const { data, isLoading } = useAnilistListAnime(
        { ...getSearchVariables(options), season: season || undefined, seasonYear: year || undefined },
        { enabled: !!options.name && isInView },
    )
    return (
        <HomeMediaCarousel
            ref={wrapper}
            item={item}
            heading={options.name || "Anime Carousel"}
            page={data}
            isLoading={isLoading}
            isInView={isInView}
            renderCard={(media) => <MediaEntryCard type="anime" media={media} showLibraryBadge showTrailer />}
        />
    )
}

export function HomeMangaCarousel({ item }: { item: HomeItem }) {
    const wrapper = useRef<HTMLDivElement>(null)
    const isInView = useHasBeenInView(wrapper)
    const options = item.options ?? {}
    const { data, isLoading } = useAnilistListManga(
        { ...getSearchVariables(options), year: options.year || undefined },
        { enabled: !!options.name && isInView },
    )
    return (
        <HomeMediaCarousel
            ref={wrapper}
            item={item}
            heading={options.name || "Manga Carousel"}
            page={data}
            isLoading={isLoading}
            isInView={isInView}
            renderCard={(media) => <MediaEntryCard type="manga" media={media} />}
        />
    )
}

/** What an option leaves open is left out of the search. */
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
    page: AnilistPage<Media> | null | undefined
    isLoading: boolean
    isInView: boolean
    renderCard: (media: Media) => ReactNode
}

/** The search decides which media are there; here the best come first. */
function HomeMediaCarousel<Media extends AnimeMedia>({
    ref,
    item,
    heading,
    page,
    isLoading,
    isInView,
    renderCard,
}: HomeMediaCarouselProps<Media>) {
    const media = page?.Page?.media?.filter((entry) => entry !== null).sort(byMeanScore)
    const hasCarousel = isLoading || !!page || !isInView
    return (
        <PageWrapper className="px-gutter pb-5">
            <div ref={ref} className="space-y-stack">
                <h2 className="font-semibold text-2xl">{heading}</h2>
                {hasCarousel ? (
                    <Carousel gap="xl" opts={FREE_DRAGGING} autoScroll className={TO_PAGE_EDGE.carousel}>
                        <CarouselDotButtons className={TO_PAGE_EDGE.controls} />
                        {/* The height of a row of covers, also while placeholders stand in for them. */}
                        <CarouselContent className={cn(media?.length !== 0 && "min-h-87.5 md:min-h-101.25")}>
                            {page
                                ? media?.map((entry) => (
                                      <CarouselItem key={entry.id} className={COVER_SLIDE_CLASS}>
                                          {renderCard(entry)}
                                      </CarouselItem>
                                  ))
                                : PLACEHOLDERS.map((placeholder) => <MediaEntryCardSkeleton key={placeholder} />)}
                        </CarouselContent>
                    </Carousel>
                ) : (
                    <HomeItemMissingOptionsNotice item={item} />
                )}
                {isInView && !isLoading && page?.Page && !media?.length && (
                    <DashedNotice>Nothing was fetched, please update your options.</DashedNotice>
                )}
            </div>
        </PageWrapper>
    )
}

/** A media without a score stays where it is. */
function byMeanScore(a: AnimeMedia, b: AnimeMedia): number {
    return a.meanScore && b.meanScore ? b.meanScore - a.meanScore : 0
}

export function HomeItemMissingOptionsNotice({ item: { type } }: { item: HomeItem }) {
    return (
        <DashedNotice>
            Item "{type && HOME_ITEM_DEFINITIONS[type].name}" cannot be displayed because it is missing some required
            options.
        </DashedNotice>
    )
}

function DashedNotice({ children }: { children: ReactNode }) {
    return <p className="rounded-xl border border-dashed px-4 py-8 text-center text-muted text-sm">{children}</p>
}
