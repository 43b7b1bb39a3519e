/*
 * Lays out a page's title, description and actions in a row that wraps when space is short.
 */
import type { ReactNode } from "react"

interface PageHeaderProps {
    title: ReactNode
    description?: ReactNode
    /** Buttons and links that concern the whole page. */
    children?: ReactNode
}

export function PageHeader({ title, description, children }: PageHeaderProps) {
    // `min-w-0` lets a long title shrink and wrap within its block. Without a description or
    // children, their wrappers are left out too, so no empty gap remains.
    return (
        <header className="flex flex-wrap items-center justify-between gap-x-6 gap-y-4">
            <div className="min-w-0 space-y-1">
                <h1 className="font-bold text-2xl">{title}</h1>
                {description && <p className="text-muted text-sm">{description}</p>}
            </div>
            {children && <div className="flex flex-wrap items-center gap-2">{children}</div>}
        </header>
    )
}
