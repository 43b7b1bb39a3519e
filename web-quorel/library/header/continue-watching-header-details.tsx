import { useAtomValue, useSetAtom } from "jotai"
import { Radio } from "lucide-react"
import { useEffect } from "react"
import { resolveLocalAssetsUrl } from "@/core/api/asset-urls"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useThemeSettings } from "@/core/state/theme-settings"
import { AudienceScore } from "@/entry/media/media-score"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { Button } from "@/ui/feedback/button"
import { WordRevealText } from "@/ui/feedback/word-reveal-text"
import { cn } from "@/ui/foundation/class-names"
import { languageOf, withoutMarkup } from "@/ui/media/media-text"
import { shimmerPlaceholder } from "@/ui/media/shimmer-placeholder"
import { TovImage } from "@/ui/media/tov-image"
import { AppLink } from "@/ui/navigation/app-link"
import { ContinueWatchingHeaderDots } from "./continue-watching-header-dots"
import { HEADER_PANEL_SPRING } from "./continue-watching-header-motion"
import {
    continueWatchingHeaderGoToAtom,
    continueWatchingHeaderIndexAtom,
    continueWatchingHeaderTransitionAtom,
} from "./continue-watching-header-state"

export interface ContinueWatchingHeaderDetailsProps {
    episode: AnimeEntryEpisode
    episodes: AnimeEntryEpisode[]
    onHoverChange: (isHovered: boolean) => void
}

/** What the anime is, at the left of the header. */
export function ContinueWatchingHeaderDetails({
    episode: { baseAnime },
    episodes,
    onHoverChange,
}: ContinueWatchingHeaderDetailsProps) {
    const { mediaPageBannerSize } = useThemeSettings()
    const isTransitioning = useAtomValue(continueWatchingHeaderTransitionAtom)
    const index = useAtomValue(continueWatchingHeaderIndexAtom)
    const goTo = useSetAtom(continueWatchingHeaderGoToAtom)

    // A click on the title leaves the page without the pointer ever leaving the panel.
    useEffect(() => () => onHoverChange(false), [onHoverChange])

    if (!baseAnime) return null
    return (
        <div
            data-media-id={baseAnime.id}
            data-media-mal-id={baseAnime.idMal}
            className={cn(
                "absolute left-0 w-[calc(100%-300px-3rem)] pl-gutter xl:w-2xl 2xl:w-184",
                mediaPageBannerSize === "small" ? "top-0" : "top-8",
            )}
        >
            <AnimeDetails
                key={baseAnime.id}
                anime={baseAnime}
                isLeaving={isTransitioning}
                onHoverChange={onHoverChange}
            />
            <ContinueWatchingHeaderDots
                totalEpisodes={episodes.length}
                currentIndex={index}
                onIndexChange={goTo}
                className="mt-6"
            />
        </div>
    )
}

interface AnimeDetailsProps {
    anime: AnimeMedia
    isLeaving: boolean
    onHoverChange: (isHovered: boolean) => void
}

function AnimeDetails({ anime, isLeaving, onHoverChange }: AnimeDetailsProps) {
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const page = getEntryAddress("anime", anime.id)
    const title = anime.title?.userPreferred ?? ""
    const cover = anime.coverImage?.large

    return (
        <div
            className={cn(
                "flex items-start gap-5 transition-[opacity,translate] duration-300 xl:gap-7",
                isLeaving
                    ? "pointer-events-none opacity-0 motion-safe:-translate-x-5"
                    : "fade-in motion-safe:slide-in-from-left-10 animate-in",
            )}
            style={HEADER_PANEL_SPRING}
            onPointerEnter={() => onHoverChange(true)}
            onPointerLeave={() => onHoverChange(false)}
        >
            {cover && (
                <AppLink
                    href={page}
                    className={cn(
                        "relative h-70 w-45 shrink-0 overflow-hidden rounded-xl shadow-picture transition-opacity focus-ring picture-edge",
                        isLeaving && "opacity-30",
                    )}
                >
                    <TovImage
                        src={resolveLocalAssetsUrl(cover)}
                        alt="cover image"
                        fill
                        priority
                        placeholder={shimmerPlaceholder(700, 475)}
                        className="object-cover"
                    />
                </AppLink>
            )}
            <div className="min-w-0 flex-1 space-y-3">
                <div className="fade-in slide-in-from-right-2.5 animate-in space-y-3 fill-mode-backwards delay-600 duration-500">
                    <AppLink href={page} className="block w-fit rounded-md focus-ring">
                        <WordRevealText
                            lang={languageOf(title)}
                            words={title}
                            className="line-clamp-2 text-balance text-3xl xl:text-4xl"
                        />
                    </AppLink>
                    {!!anime.genres?.length && (
                        <p className="font-medium text-sm text-white/75">{anime.genres.slice(0, 3).join(" · ")}</p>
                    )}
                    <div className="flex items-center gap-4">
                        <AudienceScore meanScore={anime.meanScore} badgeClass="bg-transparent px-0" />
                        {!!anime.nextAiringEpisode?.airingAt && (
                            <p className="flex items-center gap-2 font-semibold text-brand-200 text-sm">
                                <Radio aria-hidden="true" className="size-4" />
                                Releasing now
                            </p>
                        )}
                    </div>
                </div>
                <div className="fade-in slide-in-from-right-2.5 animate-in space-y-3 fill-mode-backwards delay-700 duration-500">
                    <p className="-mx-2 h-[77px] overflow-y-auto rounded-md px-2 pb-8 text-gray-50 text-sm leading-[1.6] outline-none [mask-image:linear-gradient(#000_55%,transparent_92%)] [scrollbar-width:none] focus-visible:inset-ring focus-visible:inset-ring-white/40">
                        {withoutMarkup(anime.description)}
                    </p>
                    <Button
                        intent="white-subtle"
                        size="sm"
                        rounded
                        className="on-picture"
                        onClick={() => setPreviewModalMediaId(anime.id ?? 0, "anime")}
                    >
                        Preview
                    </Button>
                </div>
            </div>
        </div>
    )
}
