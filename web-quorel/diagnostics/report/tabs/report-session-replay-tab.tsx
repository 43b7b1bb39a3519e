import { useMemo, useState } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import type { ReplayEvent } from "@/core/records/issue-report"
import { Button } from "@/ui/feedback/button"
import { Checkbox } from "@/ui/fields/checkbox"
import { ResizableHandle, ResizablePanel, ResizablePanelGroup } from "@/ui/media/resizable-panels"
import { ALL_REPORT_EVENT_KINDS, REPORT_EVENT_KINDS, type ReportTimelineEvent } from "../report-event"
import { ReportEventList } from "./report-event-list"
import { SessionPlayer } from "./session-player"

/** The event list is this many ms ahead of the replay, so that it already contains the events of the visible moment. */
const AHEAD = 100

interface ReportSessionReplayTabProps {
    events: ReplayEvent[]
    timeline: ReportTimelineEvent[]
    withServerLogs: boolean
    onWithServerLogsChange: (withServerLogs: boolean) => void
}

/** Replays what the user saw, next to a list of the events up to the replay's current time. */
export function ReportSessionReplayTab({
    events,
    timeline,
    withServerLogs,
    onWithServerLogsChange,
}: ReportSessionReplayTabProps) {
    const [replayTime, setReplayTime] = useState(0)
    const { isMobile } = useIsMobile()
    const [first] = events
    if (!first) return <p className="py-8 text-center text-muted text-sm">No session replay data in this report</p>
    return (
        <div className="flex h-[calc(100dvh-160px)] min-h-120 flex-col gap-3 pt-2">
            <header className="flex flex-wrap items-center gap-3">
                <h2 className="font-semibold text-lg">Session Replay</h2>
                <span className="text-muted text-sm tabular-nums">{events.length} DOM events</span>
                <Checkbox
                    label="Include server logs"
                    fieldClass="ml-auto w-fit"
                    value={withServerLogs}
                    onValueChange={(isTicked) => onWithServerLogsChange(isTicked === true)}
                />
            </header>
            <ResizablePanelGroup
                direction={isMobile ? "vertical" : "horizontal"}
                className="min-h-0 flex-1 overflow-hidden rounded-xl border"
            >
                <ResizablePanel defaultSize={isMobile ? 50 : 70} minSize={30}>
                    <SessionPlayer events={events} onTimeChange={setReplayTime} />
                </ResizablePanel>
                <ResizableHandle withHandle />
                <ResizablePanel defaultSize={isMobile ? 50 : 30} minSize={15}>
                    <SideTimeline timeline={timeline} until={first.timestamp && first.timestamp + replayTime + AHEAD} />
                </ResizablePanel>
            </ResizablePanelGroup>
        </div>
    )
}

function SideTimeline({ timeline, until }: { timeline: ReportTimelineEvent[]; until: number }) {
    const [kinds, setKinds] = useState(ALL_REPORT_EVENT_KINDS)
    const chosen = useMemo(() => timeline.filter(({ type }) => kinds.includes(type)), [timeline, kinds])
    const shown = chosen.filter(({ timestamp = 0 }) => timestamp <= until)
    return (
        <div className="flex h-full flex-col gap-2 p-3">
            <h3 className="font-semibold text-sm">Timeline ({shown.length})</h3>
            <div className="flex flex-wrap gap-1">
                {REPORT_EVENT_KINDS.map(({ kind, label }) => {
                    const isOn = kinds.includes(kind)
                    return (
                        <Button
                            key={kind}
                            size="xs"
                            intent={isOn ? "white-subtle" : "gray-basic"}
                            aria-pressed={isOn}
                            onClick={() => setKinds(isOn ? kinds.filter((other) => other !== kind) : [...kinds, kind])}
                        >
                            {label}
                        </Button>
                    )
                })}
            </div>
            {shown.length === 0 ? (
                <p className="py-8 text-center text-muted text-sm">Waiting for events...</p>
            ) : (
                <ReportEventList events={shown} followsEnd className="min-h-0 flex-1" />
            )}
        </div>
    )
}
