import { type ReactNode, useId } from "react"
import { cn } from "@/ui/foundation/class-names"

interface RuleBoxProps {
    title: string
    description?: ReactNode
    className?: string
    children: ReactNode
}

/** A titled group of form fields. */
export function RuleBox({ title, description, className, children }: RuleBoxProps) {
    const titleId = useId()
    return (
        <section aria-labelledby={titleId} className={cn("space-y-4 rounded-xl border p-4", className)}>
            <header className="space-y-0.5">
                <h3 id={titleId} className="font-semibold text-base">
                    {title}
                </h3>
                {description && <p className="text-muted text-sm">{description}</p>}
            </header>
            {children}
        </section>
    )
}
