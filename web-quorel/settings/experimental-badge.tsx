import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"

/** Marks a feature that is unfinished. */
export function ExperimentalBadge({ title = "Experimental", className, ...rest }: BadgeProps) {
    return (
        <Badge intent="warning" size="sm" {...rest} className={cn("align-middle", className)}>
            {title}
        </Badge>
    )
}
