import type { ComponentProps } from "react"
import { LoadingSpinnerIcon } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { Card } from "@/ui/layout/card"

export function ScanProgressCard({ className, children, ...rest }: ComponentProps<"div">) {
    return (
        <Card {...rest} className={cn("surface-float flex items-center gap-3 px-4 py-3 text-sm", className)}>
            <LoadingSpinnerIcon className="mr-0 size-5 shrink-0" />
            <p className="min-w-0 tabular-nums">{children}</p>
        </Card>
    )
}
