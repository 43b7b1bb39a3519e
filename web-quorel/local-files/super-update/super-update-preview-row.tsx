/*
 * Shows what would happen to one file: its old name, the new name if it changes, the reason if it
 * can't be renamed, and the metadata values that differ. It computes no changes itself, but relies
 * on the flags in `change` to decide which parts and badges appear.
 */
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import type { SuperUpdateChange } from "./super-update-change"

interface SuperUpdatePreviewRowProps {
    change: SuperUpdateChange
    /** Reason why the file can't be changed. Undefined if it can. */
    obstacle: string | undefined
}

/**
 * An obstacle doesn't hide the new name; it adds the reason and turns the "Renamed" badge from
 * success to alert. The AniDB values are wrapped in quotes, so a missing value appears as `""` and
 * counts as equal to an empty one.
 */
export function SuperUpdatePreviewRow({ change, obstacle }: SuperUpdatePreviewRowProps) {
    const { originalName, newName, willChange, originalMetadata, newMetadata, metadataWillChange } = change
    const isChanged = willChange || metadataWillChange
    return (
        <div className="pb-1">
            <div className={cn("flex items-start gap-3 rounded-lg px-3 py-1.5 text-sm", isChanged && "bg-subtle")}>
                <div className="wrap-anywhere min-w-0 grow select-text space-y-0.5">
                    <p className={willChange ? "text-muted" : "text-muted-highlight"}>{originalName}</p>
                    {willChange && <p className="font-medium text-foreground">{newName}</p>}
                    {obstacle && <p className="text-red-300 text-xs">{obstacle}</p>}
                    {metadataWillChange && (
                        <div className="text-muted-highlight text-xs tabular-nums">
                            <Difference
                                name="Episode"
                                before={originalMetadata?.episode}
                                after={newMetadata?.episode}
                            />
                            <Difference
                                name="AniDB"
                                before={`"${originalMetadata?.aniDBEpisode ?? ""}"`}
                                after={`"${newMetadata?.aniDBEpisode ?? ""}"`}
                            />
                            <Difference name="Type" before={originalMetadata?.type} after={newMetadata?.type} />
                        </div>
                    )}
                </div>
                <div className="flex shrink-0 gap-1.5">
                    {willChange && <Badge intent={obstacle ? "alert" : "success"}>Renamed</Badge>}
                    {metadataWillChange && <Badge intent="info">Metadata</Badge>}
                </div>
            </div>
        </div>
    )
}

/**
 * Covers missing values too, because a file may have no metadata before the change.
 */
type Value = string | number | null | undefined

/**
 * Renders nothing for equal values, so the row can pass all three fields without checking them
 * first. For example, episodes 14 and 2 give "Episode: 14 → 2", while an unchanged type leaves no
 * line. React prints nothing for null or undefined, so a missing old value leaves the space before
 * the arrow empty.
 */
function Difference({ name, before, after }: { name: string; before: Value; after: Value }) {
    if (before === after) return null
    return (
        <p>
            {name}: {before} → <span className="text-foreground">{after}</span>
        </p>
    )
}
