import { useEffect } from "react"
import { toComparable } from "@/core/browser/comparable-text"
import type { MangaChapter } from "@/core/records/manga"
import { type TovCommandItem, useTovCommandInjectables } from "@/core/state/tov-command-injectables"

const GROUP = "manga-chapters"
const MAX_UPCOMING = 10

/** Adds the next unread chapters to the command palette. */
export function useChapterCommands(unread: MangaChapter[], openChapter: (chapter: MangaChapter) => void): void {
    const { inject, remove } = useTovCommandInjectables()

    useEffect(() => {
        const command = (chapter: MangaChapter, place: Pick<TovCommandItem, "id" | "heading" | "priority">) => ({
            ...place,
            value: `Chapter ${chapter.chapter}`,
            number: chapter.chapter ?? undefined,
            data: chapter,
            render: () => (
                <p>
                    Chapter {chapter.chapter}
                    {chapter.scanlator && <span className="text-muted"> ({chapter.scanlator})</span>}
                </p>
            ),
            onSelect: () => openChapter(chapter),
        })
        const next = unread
            .slice(0, 1)
            .map((chapter) =>
                command(chapter, { id: `next-chapter-${chapter.id}`, heading: "Next Chapter", priority: 2 }),
            )
        const upcoming = unread
            .slice(0, MAX_UPCOMING)
            .map((chapter) =>
                command(chapter, { id: `chapter-${chapter.id}`, heading: "Upcoming Chapters", priority: 1 }),
            )
        inject<MangaChapter>(GROUP, {
            priority: 100,
            items: [...next, ...upcoming],
            filter: ({ item, input }) =>
                [item.number, item.data?.title].some((text) => toComparable(text).includes(toComparable(input))),
        })
        return () => remove(GROUP)
    }, [inject, remove, unread, openChapter])
}
