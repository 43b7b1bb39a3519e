/*
 * Shows a log level either as a labeled badge or as a small colored dot. Both look up their style
 * by the level's name, and the badge falls back to gray for levels without an entry.
 */
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"

const INTENTS = new Map([
    ["error", "alert"],
    ["warn", "warning"],
    ["info", "info"],
] as const)

const DOT_COLORS = new Map([
    ["error", "bg-red-400"],
    ["warn", "bg-orange-400"],
    ["info", "bg-blue-400"],
    ["debug", "bg-gray-400"],
    ["trace", "bg-gray-600"],
])

type KnownLevel = "error" | "warn" | "info"

/**
 * The cast only satisfies the map's key type. Other levels, such as "debug", also arrive here and
 * find no entry.
 */
export function LevelBadge({ level }: { level: string }) {
    return (
        <Badge size="sm" intent={INTENTS.get(level as KnownLevel) ?? "gray"}>
            {level}
        </Badge>
    )
}

/**
 * The dot has no text, so the level is given to screen readers as its label.
 */
export function LevelDot({ level }: { level: string }) {
    return <span role="img" aria-label={level} className={cn("size-2 shrink-0 rounded-full", DOT_COLORS.get(level))} />
}
