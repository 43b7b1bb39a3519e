import { useAtom, useAtomValue } from "jotai"
import { startTransition, useCallback, useEffect } from "react"
import type { MangaCollectionEntry, MangaMedia } from "@/core/records/manga"
import { useThemeSettings } from "@/core/state/theme-settings"
import { Button } from "@/ui/feedback/button"
import { WordRevealText } from "@/ui/feedback/word-reveal-text"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { languageOf } from "@/ui/media/media-text"
import { CurrentMangaActions } from "./current-manga-actions"
import { mangaLibraryBannerImageAtom, mangaLibraryBannerMediaAtom } from "./manga-library-banner"
import { MangaLibraryEntries, type MangaLibraryEntriesType } from "./manga-library-entries"
import { mangaLibraryParamsAtom } from "./manga-library-params"
import { MangaListHeader } from "./manga-list-header"
import { useCurrentMangaCommands } from "./use-current-manga-commands"

interface CurrentMangaSectionProps {
    entries: MangaCollectionEntry[]
    type: MangaLibraryEntriesType
    withTitle: boolean
    isMangaPage: boolean
}

/** The "Continue reading" list. Pointing at a manga in the list selects its image for the page's banner. */
export function CurrentMangaSection({ entries, type, withTitle, isMangaPage }: CurrentMangaSectionProps) {
    const [{ unreadOnly }, setParams] = useAtom(mangaLibraryParamsAtom)
    const { libraryScreenBannerType } = useThemeSettings()
    const showBanner = useBannerChoice(entries)
    useCurrentMangaCommands(entries)
    return (
        <section className="space-y-stack">
            <MangaListHeader title="Continue reading">
                {unreadOnly && (
                    <Button
                        intent="gray-link"
                        size="sm"
                        className="px-0"
                        onClick={() => setParams((params) => ({ ...params, unreadOnly: false }))}
                    >
                        Show all
                    </Button>
                )}
                <CurrentMangaActions isMangaPage={isMangaPage} />
            </MangaListHeader>
            {withTitle && libraryScreenBannerType === "dynamic" && <ShownMangaTitle />}
            <MangaLibraryEntries entries={entries} type={type} onPointAt={showBanner} />
        </section>
    )
}

/**
 * On mount, selects the first manga's banner if none is selected. Returns a function that selects another manga's
 * banner.
 */
function useBannerChoice(entries: MangaCollectionEntry[]) {
    const [image, setImage] = useAtom(mangaLibraryBannerImageAtom)
    const showFirst = useLatestCallback(() => {
        if (!image) setImage(entries[0]?.media?.bannerImage || null)
    })
    useEffect(() => showFirst(), [showFirst])

    return useCallback(
        (media: MangaMedia | null | undefined) => {
            const { bannerImage } = media ?? {}
            if (bannerImage) startTransition(() => setImage(bannerImage))
        },
        [setImage],
    )
}

function ShownMangaTitle() {
    const title = useAtomValue(mangaLibraryBannerMediaAtom)?.title?.userPreferred
    return (
        // A fixed height avoids a layout shift when the title changes.
        <div className="hidden h-15 lg:block">
            {title && (
                <WordRevealText
                    data-manga-library-view-collection-list-item-header-media-title
                    lang={languageOf(title)}
                    words={title}
                    className="truncate text-left text-5xl leading-15"
                />
            )}
        </div>
    )
}
