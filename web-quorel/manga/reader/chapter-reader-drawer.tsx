import { useAtom, useStore } from "jotai"
import { type ReactNode, useEffect, useState } from "react"
import { useHistoryLayer } from "@/core/navigation/use-history-layer"
import type { ChapterContainer, MangaEntry } from "@/core/records/manga"
import { Drawer } from "@/ui/overlays/drawer"
import { ChapterReader } from "./chapter-reader"
import { currentMangaChapterAtom } from "./current-chapter"
import { useEntryReaderSettings } from "./entry-reader-settings"
import { mangaEntryReaderSettingsAtom } from "./reader-settings"
import { ReaderSourceContext } from "./reading-mode"
import { mangaResumeLocationsAtom, pruneMangaResumeLocations } from "./resume-locations"
import { useReadingActivity } from "./use-reading-activity"

export interface ChapterReaderDrawerProps {
    entry: MangaEntry
    /** Chapters from one source, used to find the previous and next chapter. */
    chapterContainer: ChapterContainer
    /** Chapter numbers without decimals, by chapter ID, for comparison with the user's progress. */
    chapterIdToNumbersMap: ReadonlyMap<string, number>
}

/** The manga reader. It covers the whole window while a chapter of this manga is open. */
export function ChapterReaderDrawer(props: ChapterReaderDrawerProps) {
    const { entry } = props
    const [openChapter, setOpenChapter] = useAtom(currentMangaChapterAtom)
    // The stored chapter may belong to another manga, for example after a restart.
    const chapter = openChapter?.mediaId === entry.mediaId ? openChapter : undefined
    useReadingActivity(entry, chapter)

    const store = useStore()
    useEffect(() => {
        // Subscribe to these atoms, because only subscribed atoms receive changes from other tabs. Otherwise this tab
        // would overwrite what other tabs store for their manga.
        const stops = [mangaResumeLocationsAtom, mangaEntryReaderSettingsAtom].map((kept) => store.sub(kept, () => {}))
        store.set(mangaResumeLocationsAtom, pruneMangaResumeLocations)
        return () => {
            for (const stop of stops) stop()
        }
    }, [store])

    // Keep the chapter visible while the drawer closes.
    const [lastChapter, setLastChapter] = useState(chapter)
    if (chapter && chapter !== lastChapter) setLastChapter(chapter)

    useHistoryLayer({
        name: "mangaReader",
        isOpen: chapter !== undefined,
        onBack: () => setOpenChapter(undefined),
        onForward: () => setOpenChapter(lastChapter),
    })

    return (
        <Drawer
            borderToBorder
            hideCloseButton
            title="Manga reader"
            headerClass="sr-only"
            contentClass="gap-0 overflow-hidden p-0"
            open={chapter !== undefined}
            // Focus the reader instead of the first button in its bar.
            onOpenAutoFocus={(event) => {
                event.preventDefault()
                if (event.currentTarget instanceof HTMLElement) event.currentTarget.focus()
            }}
            onOpenChange={(isOpen) => !isOpen && setOpenChapter(undefined)}
        >
            {lastChapter && (
                <OpenReader mediaId={entry.mediaId}>
                    <ReaderSourceContext value={lastChapter.provider}>
                        <ChapterReader {...props} chapter={lastChapter} />
                    </ReaderSourceContext>
                </OpenReader>
            )}
        </Drawer>
    )
}

/**
 * Applies the manga's own settings before rendering the reader, because the request for the pages depends on the
 * reading mode.
 */
function OpenReader({ mediaId, children }: { mediaId: MangaEntry["mediaId"]; children: ReactNode }) {
    return useEntryReaderSettings(mediaId) && children
}
