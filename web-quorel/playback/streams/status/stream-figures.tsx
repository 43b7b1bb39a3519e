import { ArrowDown, ArrowUp, type LucideIcon, Users } from "lucide-react"
import type { TorrentstreamStatus } from "@/core/records/torrent-stream"
import { cn } from "@/ui/foundation/class-names"
import { getStreamFigures } from "./stream-texts"

interface StreamFiguresProps {
    status: TorrentstreamStatus
    /** Decimal places of the progress percentage. */
    decimals: number
    className?: string
}

/** Shows a torrent stream's progress, seeders and speeds in one line. */
export function StreamFigures({ status, decimals, className }: StreamFiguresProps) {
    const { progress, seeders, downloadSpeed, uploadSpeed } = getStreamFigures(status)
    return (
        <p
            className={cn(
                "flex items-center gap-3 whitespace-nowrap text-muted-highlight text-sm tabular-nums",
                className,
            )}
        >
            <span
                title="Progress"
                className={cn("font-semibold text-foreground", progress < 5 && "motion-safe:animate-pulse")}
            >
                {progress.toFixed(decimals)}%
            </span>
            <Figure Icon={Users} name="Seeders" value={seeders} />
            <Figure Icon={ArrowDown} name="Download speed" value={downloadSpeed} />
            <Figure Icon={ArrowUp} name="Upload speed" value={uploadSpeed} />
        </p>
    )
}

function Figure({ Icon, name, value }: { Icon: LucideIcon; name: string; value: string | number }) {
    return (
        <span title={name} className="flex items-center gap-1">
            <Icon role="img" aria-label={name} className="size-3.5 text-muted" />
            {value}
        </span>
    )
}
