import { useAtomValue, useSetAtom } from "jotai"
import { useEffect, useState } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { isPastBanner, useScroll } from "@/ui/foundation/use-scroll"
import { BannerFrame } from "@/ui/layout/banner-frame"
import { BannerPicture } from "@/ui/layout/banner-picture"
import { type LibraryHeaderImage, libraryHeaderEpisodeAtom, libraryHeaderImageAtom } from "./library-header-state"

const CHANGE_DURATION = 600

export interface LibraryHeaderProps {
    /** The episodes to continue with; the pictures are theirs. */
    list: AnimeEntryEpisode[]
    className?: string
}

/** The picture behind the library: that of an episode to continue with. */
export function LibraryHeader({ list, className }: LibraryHeaderProps) {
    const theme = useThemeSettings()
    const headerImage = useAtomValue(libraryHeaderImageAtom)
    const { picture, isLeaving } = useChangingPicture(headerImage.bannerImage || headerImage.episodeImage)
    const isScrolledAway = useScroll(isPastBanner)
    const zoom = useScroll((scrollTop) => Math.min(1 + scrollTop * 0.0002, 1.03))

    const setHeaderEpisode = useSetAtom(libraryHeaderEpisodeAtom)
    const nameEpisode = useLatestCallback(() => setHeaderEpisode(list.find((episode) => hasPicture(episode, picture))))
    useEffect(() => {
        if (picture) nameEpisode()
    }, [picture, nameEpisode])

    return (
        <BannerFrame
            data-library-header-container
            className={cn(
                "LIB_HEADER_CONTAINER h-88",
                theme.libraryScreenCustomBackgroundImage && "-top-8 h-100",
                className,
            )}
        >
            <div
                data-library-header-banner-top-gradient
                className="fade-from-t absolute inset-x-0 top-0 z-1 h-40 opacity-70"
            />
            <div
                data-library-header-inner-container
                className="LIB_HEADER_INNER_CONTAINER fade-in relative h-full animate-in overflow-hidden fill-mode-backwards delay-200 duration-1000"
            >
                <div
                    data-library-header-image-container
                    className={cn(
                        "absolute inset-0 transition-[opacity,scale] duration-700 motion-reduce:scale-100!",
                        isScrolledAway ? "opacity-5" : isDimmed(theme, headerImage) && "opacity-15",
                    )}
                    style={{ scale: zoom }}
                >
                    {picture && (
                        <BannerPicture
                            data-library-header-banner-image
                            src={picture}
                            className={cn(isLeaving && "opacity-40")}
                        />
                    )}
                </div>
                <div className="fade-under-text absolute inset-0 [--text-end:24rem] max-lg:hidden" />
                <div
                    data-library-header-banner-inner-container-top-gradient
                    className="fade-from-t absolute inset-x-0 top-0 h-20 opacity-50"
                />
                <div
                    data-library-header-banner-inner-container-bottom-gradient
                    className="fade-from-b absolute inset-x-0 bottom-0 h-full lg:h-72"
                />
            </div>
            <div
                data-library-header-banner-bottom-gradient
                className="LIB_HEADER_IMG_BOTTOM_FADE fade-from-t absolute inset-x-0 top-full h-20"
            />
        </BannerFrame>
    )
}

/** The old picture fades before the new one comes. One that comes while another fades is shown at once. */
function useChangingPicture(wanted: string | undefined) {
    const [change, setChange] = useState({ wanted, picture: wanted, isLeaving: false })
    if (wanted !== change.wanted) {
        const { picture, isLeaving } = change
        setChange({ wanted, picture: isLeaving ? wanted : picture, isLeaving: !isLeaving })
    }

    useEffect(() => {
        const timer = setTimeout(() => setChange({ wanted, picture: wanted, isLeaving: false }), CHANGE_DURATION)
        return () => clearTimeout(timer)
    }, [wanted])

    return change
}

function isDimmed({ mediaPageBannerType }: ThemeSettings, { bannerImage }: LibraryHeaderImage): boolean {
    if (mediaPageBannerType === "hide" || mediaPageBannerType === "blur") return true
    const isWithoutStandIn = ["hide-when-unavailable", "blur-when-unavailable"].includes(mediaPageBannerType)
    return isWithoutStandIn && !bannerImage
}

function hasPicture({ baseAnime, episodeMetadata }: AnimeEntryEpisode, picture: string | undefined): boolean {
    return [baseAnime?.bannerImage, baseAnime?.coverImage?.extraLarge, episodeMetadata?.image].includes(picture)
}
