import { VirtualList, type VirtualListProps } from "@/ui/layout/virtual-list"
import { OpenRows } from "../../viewer/open-rows"
import type { ReportTimelineEvent } from "../report-event"
import { ReportEventRow } from "./report-event-row"

interface ReportEventListProps extends Pick<VirtualListProps<ReportTimelineEvent>, "className" | "followsEnd"> {
    events: ReportTimelineEvent[]
}

/** A list of events of any kind. A click on an event shows its details. */
export function ReportEventList({ events, ...rest }: ReportEventListProps) {
    return (
        <OpenRows>
            <VirtualList items={events} usualRowHeight={46} {...rest}>
                {(event) => (
                    <div className="pb-1.5">
                        <ReportEventRow event={event} />
                    </div>
                )}
            </VirtualList>
        </OpenRows>
    )
}
