import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"

/** A count at the corner of a sidebar entry, or at the entry's end if the sidebar is expanded. Hidden if zero. */
export function SidebarBadge({ count, className, ...rest }: BadgeProps & { count: number }) {
    if (count <= 0) return null
    return (
        <Badge
            {...rest}
            size="sm"
            className={cn(
                "absolute -top-1 -right-0.5 h-4.5 min-w-4.5 px-1 transition-[top,right] duration-300 in-data-[collapsed=false]:top-[calc(50%-0.5625rem)] in-data-[collapsed=false]:right-3 motion-reduce:transition-none",
                className,
            )}
        >
            {count}
        </Badge>
    )
}
