import { Badge, type BadgeProps } from "@/ui/feedback/badge"

/** Marks a feature that is unfinished. */
export function ExperimentalBadge({ title = "Experimental", ...rest }: BadgeProps) {
    return (
        <Badge intent="warning" size="sm" {...rest}>
            {title}
        </Badge>
    )
}
