/*
 * Shows one number in a small card with its icon and label. An accented figure has its value in
 * the brand color.
 */
import type { LucideIcon } from "lucide-react"
import { cn } from "@/ui/foundation/class-names"

export interface StatFigureProps {
    icon: LucideIcon
    label: string
    /**
     * Rendered as given, so callers format large numbers and placeholders such as "-" beforehand.
     */
    value: string | number
    /**
     * A missing or empty note leaves out its line.
     */
    sub?: string
    accent?: boolean
}

export function StatFigure({ icon: Icon, label, value, sub, accent = false }: StatFigureProps) {
    return (
        <div className="space-y-1 rounded-xl border bg-paper p-4">
            <div className="flex items-center gap-2 text-muted text-sm">
                <Icon className="size-4 shrink-0" aria-hidden="true" />
                <span className="truncate">{label}</span>
            </div>
            <p className={cn("font-bold text-2xl tabular-nums", accent && "text-brand")}>{value}</p>
            {sub && <p className="text-muted text-xs tabular-nums">{sub}</p>}
        </div>
    )
}
