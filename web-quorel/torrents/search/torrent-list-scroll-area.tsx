import { defaultRangeExtractor, useVirtualizer } from "@tanstack/react-virtual"
import { Fragment, type ReactNode, useRef } from "react"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { cn } from "@/ui/foundation/class-names"
import type { FoundTorrent } from "./found-torrents"

/** Until a row has been measured. */
const USUAL_ROW_HEIGHT = 136
const FIRST_VIEW = { width: 0, height: 900 }

interface TorrentListScrollAreaProps {
    results: FoundTorrent[]
    /** These stay in view, at the edge beyond which they lie. */
    selectedHashes: ReadonlySet<string>
    children: (result: FoundTorrent) => ReactNode
    className?: string
}

/** A column of rows, of which only those near the view are in the page. */
export function TorrentListScrollArea({ results, selectedHashes, children, className }: TorrentListScrollAreaProps) {
    const viewport = useRef<HTMLDivElement>(null)
    const isSelected = ({ torrent }: FoundTorrent) => selectedHashes.has(torrent.infoHash ?? "")
    const rows = useVirtualizer({
        count: results.length,
        getScrollElement: () => viewport.current,
        getItemKey: (index) => getKey(results[index]),
        estimateSize: () => USUAL_ROW_HEIGHT,
        initialRect: FIRST_VIEW,
        overscan: 3,
        rangeExtractor: (range) => {
            const selected = results.flatMap((result, index) => (isSelected(result) ? index : []))
            return [...new Set([...defaultRangeExtractor(range), ...selected])].sort((a, b) => a - b)
        },
    })

    const drawn = rows.getVirtualItems()
    const space = (from: number, to: number) => to > from && <div aria-hidden="true" style={{ height: to - from }} />
    return (
        <div className={cn("relative -mr-3 flex min-h-0 flex-col", className)}>
            <ScrollArea viewportRef={viewport} className="min-h-0 grow">
                {drawn.map(({ key, index, start }, place) => {
                    const result = results[index] as FoundTorrent
                    return (
                        <Fragment key={key}>
                            {space(drawn[place - 1]?.end ?? 0, start)}
                            <div
                                ref={rows.measureElement}
                                data-index={index}
                                className={cn("py-1 pr-3", isSelected(result) && "sticky inset-y-0 z-1 bg-background")}
                            >
                                {children(result)}
                            </div>
                        </Fragment>
                    )
                })}
                {space(drawn.at(-1)?.end ?? 0, rows.getTotalSize())}
            </ScrollArea>
            <div className="pointer-events-none absolute inset-x-0 top-0 h-3 fade-from-t" />
            <div className="pointer-events-none absolute inset-x-0 bottom-0 h-3 fade-from-b" />
        </div>
    )
}

/** Two providers may have the same torrent. */
function getKey(result: FoundTorrent | undefined): string {
    const { provider, infoHash, link } = result?.torrent ?? {}
    return `${provider} ${infoHash} ${link}`
}
