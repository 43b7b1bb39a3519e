import {
    Image,
    type LucideIcon,
    MousePointerClick,
    Navigation,
    Network,
    Radio,
    Server,
    SquareTerminal,
    Zap,
} from "lucide-react"
import type { ReportScreenshot } from "@/core/records/issue-report"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { OpenableRow } from "../../viewer/open-rows"
import type { ReportEventKind, ReportTimelineEvent } from "../report-event"
import { ReportRawFields } from "./report-raw-fields"
import { formatReportTime } from "./report-time"

const KINDS: { [Kind in ReportEventKind]: { mark: string; icon: LucideIcon } } = {
    click: { mark: "CLICK", icon: MousePointerClick },
    network: { mark: "NET", icon: Network },
    console: { mark: "WEB", icon: SquareTerminal },
    query: { mark: "RQ", icon: Zap },
    navigation: { mark: "NAV", icon: Navigation },
    screenshot: { mark: "IMG", icon: Image },
    server: { mark: "SRV", icon: Server },
    websocket: { mark: "WS", icon: Radio },
}

const LOOKS = {
    error: { row: "border-red-400/50", text: "text-red-300", badge: "alert" },
    warn: { row: "border-orange-400/50", text: "text-orange-300", badge: "warning" },
    info: undefined,
    debug: undefined,
} as const

export function ReportEventRow({ event }: { event: ReportTimelineEvent }) {
    const { id, type, timestamp, pageUrl, summary, level, raw } = event
    const { mark, icon: Icon } = KINDS[type]
    const look = LOOKS[level]
    return (
        <OpenableRow
            rowKey={id}
            className={cn("@container", look?.row)}
            header={
                <>
                    <span className="text-muted text-xs tabular-nums">{formatReportTime(timestamp)}</span>
                    <Badge size="sm" tag intent={look?.badge}>
                        {mark}
                    </Badge>
                    <Icon aria-hidden="true" className={cn("size-4 shrink-0 text-muted", look?.text)} />
                    <span className={cn("min-w-0 flex-1 truncate font-mono text-xs", look?.text)}>{summary}</span>
                    {pageUrl && (
                        <span className="@2xl:block hidden max-w-50 truncate text-muted text-xs">{pageUrl}</span>
                    )}
                </>
            }
        >
            {() => (type === "screenshot" ? <Screenshot screenshot={raw} /> : <ReportRawFields raw={raw} />)}
        </OpenableRow>
    )
}

function Screenshot({ screenshot }: { screenshot: Partial<ReportScreenshot> }) {
    const { data, caption } = screenshot
    if (!data) return <ReportRawFields raw={screenshot} />
    return (
        <>
            {caption && <p className="text-muted-highlight">"{caption}"</p>}
            <img src={data} alt={caption ?? ""} className="max-h-[50dvh] rounded-lg" />
        </>
    )
}
