import { VirtualList } from "@/ui/layout/virtual-list"
import { languageOf } from "@/ui/media/media-text"

interface SubjectNamesProps {
    names: (string | null | undefined)[]
}

/**
 * Lists the names of the items that a confirmation dialog is about, so that users notice if they have clicked the wrong
 * row, or selected rows that are out of view.
 */
export function SubjectNames({ names }: SubjectNamesProps) {
    if (names.length === 0) return null
    return (
        <VirtualList
            items={names}
            usualRowHeight={37}
            tabIndex={0}
            className="max-h-48 rounded-lg border text-muted-highlight text-sm [scrollbar-width:thin]"
        >
            {(name) => (
                <p lang={languageOf(name)} className="wrap-anywhere px-3 py-2">
                    {name}
                </p>
            )}
        </VirtualList>
    )
}
