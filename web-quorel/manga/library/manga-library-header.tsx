import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import type { MangaMedia } from "@/core/records/manga"
import { LibraryBanner } from "@/library/header/library-banner"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { mangaLibraryBannerImageAtom, mangaLibraryBannerMediaAtom } from "./manga-library-banner"

const CHANGE_DURATION = 600

interface MangaLibraryHeaderProps {
    /** Manga in the library. Used to find the manga to which the banner image belongs. */
    manga: MangaMedia[]
    /** Dims the banner so that content on top of it is readable. */
    isDimmed?: boolean
}

/**
 * The banner behind the manga library. When another image is selected, the current one becomes fainter, and is replaced
 * after a short delay.
 */
export function MangaLibraryHeader({ manga, isDimmed }: MangaLibraryHeaderProps) {
    const wanted = useAtomValue(mangaLibraryBannerImageAtom)
    const picture = useDebounce(wanted, CHANGE_DURATION) ?? wanted
    const setBannerMedia = useSetAtom(mangaLibraryBannerMediaAtom)

    useEffect(() => {
        const isShown = ({ bannerImage }: MangaMedia) => bannerImage === picture
        // As long as the banner stays the same, keep its manga, even if `manga` no longer contains it.
        if (picture) setBannerMedia((named) => (named && isShown(named) ? named : (manga.find(isShown) ?? null)))
    }, [picture, manga, setBannerMedia])

    return picture && <LibraryBanner picture={picture} isLeaving={picture !== wanted} isDimmed={isDimmed} />
}
