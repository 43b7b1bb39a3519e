import type { ReactNode } from "react"

interface CovenaSectionProps {
    title: ReactNode
    /** Shown to the right of the heading. */
    actions?: ReactNode
    children?: ReactNode
}

export function CovenaSection({ title, actions, children }: CovenaSectionProps) {
    return (
        <section className="min-w-0 space-y-3">
            <div className="flex min-h-8 items-center justify-between gap-3">
                <h3 className="font-semibold text-[0.9375rem]">{title}</h3>
                {actions && <div className="flex items-center gap-2">{actions}</div>}
            </div>
            {children}
        </section>
    )
}
