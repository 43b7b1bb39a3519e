import { Radio } from "lucide-react"
import { type ReactNode, useEffect } from "react"
import { getEntryAddress } from "@/core/navigation/entry-address"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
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
import { PANEL_SPRING } from "./panel-spring"

export interface SpotlightDetailsProps {
    media: AnimeMedia
    type: EntryType
    /** True while the panel fades out, before the details of another anime or manga replace it. */
    isLeaving: boolean
    onHoverChange: (isHovered: boolean) => void
    /** Displayed next to the score. */
    facts?: ReactNode
    /** Displayed below the panel. Unlike the panel, the children stay mounted when the media changes. */
    children?: ReactNode
}

export function SpotlightDetails({ media, children, ...panel }: SpotlightDetailsProps) {
    const { mediaPageBannerSize } = useThemeSettings()
    return (
        <div
            data-media-id={media.id}
            data-media-mal-id={media.idMal}
            className={cn(
                "absolute left-0 w-[calc(100%-300px-3rem)] pl-gutter xl:w-2xl 2xl:w-184",
                mediaPageBannerSize === "small" ? "top-0" : "top-8",
            )}
        >
            <DetailsPanel key={`${panel.type}-${media.id}`} media={media} {...panel} />
            {children}
        </div>
    )
}

function DetailsPanel({ media, type, isLeaving, onHoverChange, facts }: Omit<SpotlightDetailsProps, "children">) {
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const page = getEntryAddress(type, media.id)
    const title = media.title?.userPreferred ?? ""
    const cover = media.coverImage?.large

    // Report the end of the hover on unmount, because a click on the title opens another page without a `pointerleave`
    // event.
    useEffect(() => () => onHoverChange(false), [onHoverChange])

    return (
        <div
            className={cn(
                "flex items-start gap-5 transition-[opacity,translate] duration-300 xl:gap-7",
                isLeaving
                    ? "pointer-events-none opacity-0 motion-safe:-translate-x-5"
                    : "fade-in motion-safe:slide-in-from-left-10 animate-in",
            )}
            style={PANEL_SPRING}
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
                        src={cover}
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
                            className="wrap-anywhere line-clamp-2 text-balance text-3xl xl:text-4xl"
                        />
                    </AppLink>
                    {!!media.genres?.length && (
                        <p className="font-medium text-sm text-white/75">{media.genres.slice(0, 3).join(" · ")}</p>
                    )}
                    <div className="flex items-center gap-4">
                        <AudienceScore meanScore={media.meanScore} badgeClass="bg-transparent px-0" />
                        {!!media.nextAiringEpisode?.airingAt && (
                            <p className="flex items-center gap-2 font-semibold text-brand-200 text-sm">
                                <Radio aria-hidden="true" className="size-4" />
                                Releasing now
                            </p>
                        )}
                        {facts}
                    </div>
                </div>
                <div className="fade-in slide-in-from-right-2.5 animate-in space-y-3 fill-mode-backwards delay-700 duration-500">
                    <p
                        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, also by keyboard
                        tabIndex={0}
                        className="-mx-2 h-[77px] overflow-y-auto rounded-md px-2 pb-8 text-gray-50 text-sm leading-[1.6] inset-focus-ring [mask-image:linear-gradient(#000_55%,transparent_92%)] [scrollbar-width:none]"
                    >
                        {withoutMarkup(media.description)}
                    </p>
                    <Button
                        intent="white-subtle"
                        size="sm"
                        rounded
                        className="on-picture"
                        onClick={() => setPreviewModalMediaId(media.id ?? 0, type)}
                    >
                        Preview
                    </Button>
                </div>
            </div>
        </div>
    )
}
