import { Activity, ArrowDownToLine, ArrowUpFromLine, CirclePause, Layers, type LucideIcon, Moon } from "lucide-react"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { useDashboard } from "./dashboard-context"
import { countTorrents, TORRENT_STATUS_FILTERS, type TorrentStatusFilter } from "./torrent-filters"

const LOOKS: Record<TorrentStatusFilter, { icon: LucideIcon; intent: BadgeProps["intent"] }> = {
    all: { icon: Layers, intent: "white" },
    downloading: { icon: ArrowDownToLine, intent: "success" },
    seeding: { icon: ArrowUpFromLine, intent: "blue" },
    paused: { icon: CirclePause, intent: "gray" },
    active: { icon: Activity, intent: "primary" },
    inactive: { icon: Moon, intent: "gray" },
}

export interface StatusFilterListProps {
    current: TorrentStatusFilter
    onChange: (filter: TorrentStatusFilter) => void
}

export function StatusFilterList({ current, onChange }: StatusFilterListProps) {
    const { torrents } = useDashboard()
    return (
        <div className="flex flex-col gap-3 xl:w-48 xl:shrink-0">
            <StaticTabs
                aria-label="Status"
                className="gap-1 max-xl:-mx-gutter max-xl:w-auto max-xl:px-gutter xl:flex-col"
                triggerClass="xl:w-full px-3"
                items={TORRENT_STATUS_FILTERS.map((filter) => {
                    const { icon, intent } = LOOKS[filter.value]
                    const isCurrent = filter.value === current
                    const count = countTorrents(torrents, filter)
                    return {
                        name: filter.label,
                        iconType: icon,
                        isCurrent,
                        onClick: () => onChange(filter.value),
                        addon: (
                            <Badge
                                size="sm"
                                tag
                                intent={isCurrent ? "white-solid" : count ? intent : "basic"}
                                className={cn("ml-2 xl:ml-auto", !count && !isCurrent && "text-muted")}
                            >
                                {count}
                            </Badge>
                        ),
                    }
                })}
            />
            <p className="px-3 text-muted text-sm tabular-nums max-xl:hidden">{torrents.length} torrents</p>
        </div>
    )
}
