/*
 * Shows one statistic as a card with an icon, a label and a large value. The optional text stands
 * beside the value, or takes its place if there is none.
 */
import type { LucideIcon } from "lucide-react"
import { cn } from "@/ui/foundation/class-names"
import { Card } from "@/ui/layout/card"

interface StatCardProps {
    icon: LucideIcon
    label: string
    value?: string | number
    /** Class for the icon's color. */
    colorClass?: string
    /** Shown next to the value, or alone if there is no value. */
    subText?: string
}

/**
 * Only a missing value is replaced by `subText`. A value of 0 is still shown as 0, with `subText`
 * in small print next to it.
 */
export function StatCard({ icon: Icon, label, value, colorClass, subText }: StatCardProps) {
    return (
        <Card className="space-y-2 p-4">
            <p className="flex items-center gap-2 text-muted text-sm">
                <Icon aria-hidden="true" className={cn("size-4", colorClass)} />
                {label}
            </p>
            <p className="flex items-baseline gap-2">
                <span className="font-semibold text-2xl tabular-nums">{value ?? subText}</span>
                {value !== undefined && subText && <span className="text-muted text-sm">{subText}</span>}
            </p>
        </Card>
    )
}
