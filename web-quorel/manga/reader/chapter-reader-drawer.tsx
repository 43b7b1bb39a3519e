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
    /** The chapters of the source that the user reads from. */
    chapterContainer: ChapterContainer
    /** The number of each of them, as the user's progress counts it. */
    chapterIdToNumbersMap: ReadonlyMap<string, number>
}

/** The manga reader, over the whole window, while a chapter of this manga is open. */
export function ChapterReaderDrawer(props: ChapterReaderDrawerProps) {
    const { entry } = props
    const [openChapter, setOpenChapter] = useAtom(currentMangaChapterAtom)
    // After a restart, another manga's chapter may still be open.
    const chapter = openChapter?.mediaId === entry.mediaId ? openChapter : undefined
    useReadingActivity(entry, chapter)

    const store = useStore()
    useEffect(() => {
        // Only what is in use follows other tabs; else this one would write over what they keep of their mangas.
        const stops = [mangaResumeLocationsAtom, mangaEntryReaderSettingsAtom].map((kept) => store.sub(kept, () => {}))
        store.set(mangaResumeLocationsAtom, pruneMangaResumeLocations)
        return () => {
            for (const stop of stops) stop()
        }
    }, [store])

    // What it still shows as it slides away.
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
            // The pages, not the first of the bar's buttons.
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

/** The manga's own settings come first: they decide which pages are asked for. */
function OpenReader({ mediaId, children }: { mediaId: MangaEntry["mediaId"]; children: ReactNode }) {
    return useEntryReaderSettings(mediaId) && children
}
