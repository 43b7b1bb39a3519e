import type { ReactNode } from "react"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { cn } from "@/ui/foundation/class-names"

interface ExtensionSectionProps {
    title: string
    /** Shown next to the title. */
    addon?: ReactNode
    className?: string
    children: ReactNode[]
}

export function ExtensionSection({ title, addon, className, children }: ExtensionSectionProps) {
    if (children.length === 0) return null
    return (
        <section className={cn("space-y-4", className)}>
            <header className="flex flex-wrap items-center gap-3">
                <h2 className="font-semibold text-2xl">{title}</h2>
                {addon}
            </header>
            <div className="grid grid-cols-1 gap-3 lg:grid-cols-3 2xl:grid-cols-4">{children}</div>
        </section>
    )
}

export function NoExtensions({ children }: { children: string }) {
    return <EmptyNote className="py-12">{children}</EmptyNote>
}
