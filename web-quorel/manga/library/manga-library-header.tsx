import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import type { MangaMedia } from "@/core/records/manga"
import { LibraryBanner } from "@/library/header/library-banner"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { mangaLibraryBannerImageAtom, mangaLibraryBannerMediaAtom } from "./manga-library-banner"

const CHANGE_DURATION = 600

interface MangaLibraryHeaderProps {
    /** The picture is that of one of them. */
    manga: MangaMedia[]
    /** For what lies on the picture in place of large titles. */
    isDimmed?: boolean
}

/** The picture behind the manga library. It changes once another one has stayed wanted; the old one fades meanwhile. */
export function MangaLibraryHeader({ manga, isDimmed }: MangaLibraryHeaderProps) {
    const wanted = useAtomValue(mangaLibraryBannerImageAtom)
    const picture = useDebounce(wanted, CHANGE_DURATION) ?? wanted
    const setBannerMedia = useSetAtom(mangaLibraryBannerMediaAtom)

    useEffect(() => {
        const isShown = ({ bannerImage }: MangaMedia) => bannerImage === picture
        // A manga that the library has stopped showing keeps its name while its picture stays.
        if (picture) setBannerMedia((named) => (named && isShown(named) ? named : (manga.find(isShown) ?? null)))
    }, [picture, manga, setBannerMedia])

    return picture && <LibraryBanner picture={picture} isLeaving={picture !== wanted} isDimmed={isDimmed} />
}
