import type { StreamCandidate } from "@/core/records/torrent-stream"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { cn } from "@/ui/foundation/class-names"

const STATUS_INTENTS: Record<NonNullable<StreamCandidate["status"]>, BadgeProps["intent"]> = {
    waiting: "gray",
    skipped: "alert",
    analyzing: "warning",
    selected: "success",
}

interface StreamCandidateListProps {
    candidates: StreamCandidate[]
    /** True once the selected torrent is ready to play. The status badges are then hidden. */
    isDecided: boolean
}

/** Lists the torrents from which the server selects one. */
export function StreamCandidateList({ candidates, isDecided }: StreamCandidateListProps) {
    return (
        <div className="space-y-2">
            <p className="font-semibold text-sm">Top Candidates</p>
            <ScrollArea className="-mx-2" viewportClass="max-h-40">
                <ul>
                    {candidates.map(({ name, provider, score, status }, index) => (
                        <li
                            // biome-ignore lint/suspicious/noArrayIndexKey: two providers may offer the same name
                            key={index}
                            className={cn(
                                "flex items-center gap-3 rounded-md px-2 py-1.5",
                                status === "selected" && "bg-subtle-highlight",
                            )}
                        >
                            <div className="min-w-0 flex-1">
                                <p
                                    title={name ?? undefined}
                                    className={cn(
                                        "truncate text-sm",
                                        status === "skipped" && "text-muted line-through",
                                    )}
                                >
                                    {name}
                                </p>
                                <p className="flex gap-3 text-muted text-xs tabular-nums">
                                    <span>{provider}</span>
                                    <span>Score: {score}</span>
                                </p>
                            </div>
                            {!isDecided && status && (
                                <Badge size="sm" intent={STATUS_INTENTS[status]}>
                                    {status}
                                </Badge>
                            )}
                        </li>
                    ))}
                </ul>
            </ScrollArea>
        </div>
    )
}
