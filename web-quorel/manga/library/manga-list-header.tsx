import type { ReactNode } from "react"

interface MangaListHeaderProps {
    title: string
    /** Buttons and menus for the list. */
    children?: ReactNode
}

export function MangaListHeader({ title, children }: MangaListHeaderProps) {
    return (
        <div data-manga-library-view-collection-list-item-header-container className="flex min-h-9 items-center gap-3">
            <h2 data-manga-library-view-collection-list-item-header-title className="truncate font-semibold text-2xl">
                {title}
            </h2>
            {children}
        </div>
    )
}
