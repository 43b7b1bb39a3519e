import { CalendarDays, Radio } from "lucide-react"
import type { MediaStatus } from "@/core/records/anime-media"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"

const RELEASE_LOOKS = {
    RELEASING: { label: "Releasing", intent: "primary-solid", icon: <Radio aria-hidden="true" /> },
    NOT_YET_RELEASED: { label: "Not yet released", intent: "zinc-solid", icon: <CalendarDays aria-hidden="true" /> },
} as const

/** Returns the badge's label, color and icon. Undefined for statuses without a badge. */
export function getReleaseLook(status: MediaStatus | null | undefined) {
    return status === "RELEASING" || status === "NOT_YET_RELEASED" ? RELEASE_LOOKS[status] : undefined
}

export function ReleasingBadge({
    look,
    className,
    ...rest
}: BadgeProps & { look: NonNullable<ReturnType<typeof getReleaseLook>> }) {
    return (
        <Badge
            {...rest}
            role="img"
            aria-label={look.label}
            intent={look.intent}
            size="lg"
            leftIcon={look.icon}
            className={cn("size-7 px-0", className)}
        />
    )
}
