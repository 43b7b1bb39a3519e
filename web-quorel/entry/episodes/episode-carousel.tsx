import { Children, type ReactElement } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import {
    Carousel,
    CarouselContent,
    CarouselDotButtons,
    CarouselItem,
    type CarouselOptions,
    type CarouselProps,
} from "@/ui/media/carousel"
import { SlidesNearView } from "@/ui/media/slides-near-view"

const ALIGNED_TO_START: CarouselOptions = { align: "start" }

/** Returns the classes for a slide's width. */
export function episodeCarouselItemClass(smallerEpisodeCarouselSize: boolean): string {
    return smallerEpisodeCarouselSize
        ? "md:basis-1/2 lg:basis-1/3 2xl:basis-1/4 3xl:basis-1/5"
        : "md:basis-1/2 2xl:basis-1/3 3xl:basis-1/4"
}

export type EpisodeCarouselProps = CarouselProps & {
    /** Overrides the slide width from the user's settings. */
    slideClass?: string
}

export function EpisodeCarousel({ slideClass, children, ...rest }: EpisodeCarouselProps) {
    const { smallerEpisodeCarouselSize } = useThemeSettings()
    return (
        <EpisodeCarouselFrame {...rest}>
            <CarouselContent>
                {Children.map(children, (card) => (
                    <CarouselItem className={slideClass ?? episodeCarouselItemClass(smallerEpisodeCarouselSize)}>
                        {card}
                    </CarouselItem>
                ))}
            </CarouselContent>
        </EpisodeCarouselFrame>
    )
}

/** Like `EpisodeCarousel`, but for hundreds of episodes: only the cards near the visible slides are rendered. */
export function LongEpisodeCarousel({ children, ...rest }: CarouselProps & { children: ReactElement[] }) {
    const { smallerEpisodeCarouselSize } = useThemeSettings()
    return (
        <EpisodeCarouselFrame {...rest}>
            <SlidesNearView slideClass={episodeCarouselItemClass(smallerEpisodeCarouselSize)}>
                {children}
            </SlidesNearView>
        </EpisodeCarouselFrame>
    )
}

function EpisodeCarouselFrame({ children, ...rest }: CarouselProps) {
    return (
        <Carousel gap="md" opts={ALIGNED_TO_START} {...rest}>
            <CarouselDotButtons />
            {children}
        </Carousel>
    )
}
