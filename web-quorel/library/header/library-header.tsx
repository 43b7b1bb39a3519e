import { useAtomValue, useSetAtom } from "jotai"
import { useEffect, useState } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { useThemeSettings } from "@/core/state/theme-settings"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { LibraryBanner } from "./library-banner"
import { type LibraryHeaderImage, libraryHeaderEpisodeAtom, libraryHeaderImageAtom } from "./library-header-state"

const CHANGE_DURATION = 600

export interface LibraryHeaderProps {
    /** Episodes to continue with. `libraryHeaderEpisodeAtom` is set to the one that matches the background image. */
    list: AnimeEntryEpisode[]
    className?: string
}

/** The library's background image, taken from an anime to continue with. */
export function LibraryHeader({ list, className }: LibraryHeaderProps) {
    const theme = useThemeSettings()
    const headerImage = useAtomValue(libraryHeaderImageAtom)
    const { picture, isLeaving } = useChangingPicture(headerImage.bannerImage || headerImage.episodeImage)

    const setHeaderEpisode = useSetAtom(libraryHeaderEpisodeAtom)
    const updateHeaderEpisode = useLatestCallback(() =>
        setHeaderEpisode(list.find((episode) => hasPicture(episode, picture))),
    )
    useEffect(() => {
        if (picture) updateHeaderEpisode()
    }, [picture, updateHeaderEpisode])

    return (
        <LibraryBanner
            picture={picture}
            isLeaving={isLeaving}
            isDimmed={isDimmed(theme, headerImage)}
            className={className}
        />
    )
}

/**
 * Returns the image to show, and whether it is fading out. The old image fades out before the new one appears. If the
 * image changes again during the fade, the newest one appears immediately.
 */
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
