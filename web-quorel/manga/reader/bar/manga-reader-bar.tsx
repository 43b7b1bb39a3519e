import { useAtomValue } from "jotai"
import { ChevronLeft, ChevronRight, X } from "lucide-react"
import type { MangaEntry, PageContainer } from "@/core/records/manga"
import { IconButton } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { useCurrentMangaChapter, useSetCurrentMangaChapter } from "../current-chapter"
import type { useChapterReaderNavigation } from "../navigation/use-chapter-reader-navigation"
import { mangaReadingDirectionAtom } from "../reader-settings"
import { mangaReaderBarHiddenAtom } from "../reader-view-state"
import { useMangaReadingMode } from "../reading-mode"
import { ChapterReaderSettings } from "../settings-panel/chapter-reader-settings"
import { ReaderPageBadge } from "./reader-page-badge"
import { ReaderPageStrip } from "./reader-page-strip"
import { ReaderSettingsSummary } from "./reader-settings-summary"

type Navigation = ReturnType<typeof useChapterReaderNavigation>

export interface MangaReaderBarProps extends Navigation {
    /** Undefined until the pages have loaded, or if the chapter has none. */
    pageContainer?: PageContainer
    entry?: MangaEntry
}

export function MangaReaderBar({ pageContainer, entry, ...navigation }: MangaReaderBarProps) {
    const isHidden = useAtomValue(mangaReaderBarHiddenAtom)
    const close = useSetCurrentMangaChapter()
    if (!entry) return null

    const title = entry.media?.title?.userPreferred
    return (
        <>
            {pageContainer && <ReaderPageStrip pageContainer={pageContainer} />}
            <footer
                inert={isHidden}
                className={cn(
                    "absolute inset-x-0 bottom-0 z-10 flex h-12 items-center gap-2 bg-gray-950 px-3 transition-transform duration-200",
                    isHidden && "translate-y-full",
                )}
            >
                <IconButton
                    aria-label="Close reader"
                    intent="gray-basic"
                    size="sm"
                    icon={<X />}
                    onClick={() => close(undefined)}
                />
                <p lang={languageOf(title)} className="hidden max-w-45 truncate text-muted-highlight text-sm lg:block">
                    {title}
                </p>
                <ChapterButtons {...navigation} />
                <div className="grow" />
                {pageContainer && <ReaderPageBadge pageContainer={pageContainer} />}
                <ReaderSettingsSummary />
                <ChapterReaderSettings />
            </footer>
        </>
    )
}

const ARROWS = { left: ChevronLeft, right: ChevronRight }

function ChapterButtons({ previousChapter, nextChapter, goToChapter }: Navigation) {
    const chapter = useCurrentMangaChapter()
    const [mode] = useMangaReadingMode()
    const isRightToLeft = useAtomValue(mangaReadingDirectionAtom) === "rtl" && mode !== "long-strip"
    if (!chapter) return null

    const button = (side: keyof typeof ARROWS) => {
        const isNext = (side === "right") !== isRightToLeft
        const Arrow = ARROWS[side]
        return (
            <IconButton
                aria-label={isNext ? "Next chapter" : "Previous chapter"}
                intent={isNext ? "gray-subtle" : "gray-basic"}
                size="sm"
                icon={<Arrow />}
                disabled={!(isNext ? nextChapter : previousChapter)}
                // A double click must not skip a chapter.
                data-action={chapter.chapterNumber}
                onClick={() => goToChapter(isNext ? "next" : "previous")}
            />
        )
    }
    return (
        <div className="flex min-w-0 items-center gap-2">
            {button("left")}
            <p className="truncate text-muted-highlight text-sm tabular-nums">
                <span className="hidden md:inline">Chapter </span>
                <span className="font-semibold text-foreground">{chapter.chapterNumber}</span>
            </p>
            {button("right")}
        </div>
    )
}
