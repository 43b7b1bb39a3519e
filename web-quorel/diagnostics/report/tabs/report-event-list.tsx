import { VirtualList, type VirtualListProps } from "@/ui/layout/virtual-list"
import { OpenRows } from "../../viewer/open-rows"
import type { ReportTimelineEvent } from "../report-event"
import { ReportEventRow } from "./report-event-row"

interface ReportEventListProps extends Pick<VirtualListProps<ReportTimelineEvent>, "className" | "followsEnd"> {
    events: ReportTimelineEvent[]
}

/** Events of any kind, one below the other; a click shows all that is known of one. */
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
