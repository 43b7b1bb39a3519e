import { Badge, type BadgeProps } from "@/ui/feedback/badge"

export function ExperimentalBadge({ title = "Experimental", ...rest }: BadgeProps) {
    return (
        <Badge intent="warning" size="sm" {...rest}>
            {title}
        </Badge>
    )
}
