import { CircleX, Info } from "lucide-react"
import type { ScanSummaryLog } from "@/core/records/scan-summary"
import { cn } from "@/ui/foundation/class-names"

const LEVELS = {
    info: { Icon: Info, iconClass: "text-blue-400", textClass: "" },
    warning: { Icon: Info, iconClass: "text-orange-400", textClass: "text-orange-300" },
    error: { Icon: CircleX, iconClass: "text-red-400", textClass: "text-red-300" },
}

export function ScanLogLine({ log: { level, message } }: { log: ScanSummaryLog }) {
    const look = LEVELS[level as keyof typeof LEVELS] as (typeof LEVELS)["info"] | undefined
    return (
        <li className="flex gap-2">
            {look && (
                <look.Icon aria-label={level ?? undefined} className={cn("mt-0.5 size-4 shrink-0", look.iconClass)} />
            )}
            {message?.startsWith("PANIC") ? (
                <div className="min-w-0 space-y-2">
                    <p className="font-bold text-red-400">Please report this issue on the GitHub repository</p>
                    <pre className="overflow-x-auto rounded-lg border p-3 text-muted-highlight text-xs">{message}</pre>
                </div>
            ) : (
                <p
                    className={cn(
                        "wrap-anywhere min-w-0 text-muted-highlight transition-colors hover:text-foreground",
                        look?.textClass,
                    )}
                >
                    {message}
                </p>
            )}
        </li>
    )
}
