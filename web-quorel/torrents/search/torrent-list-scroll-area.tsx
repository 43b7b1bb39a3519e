import { defaultRangeExtractor, useVirtualizer, type Virtualizer } from "@tanstack/react-virtual"
import { Fragment, type ReactNode, useLayoutEffect, useRef, useState } from "react"
import { getTorrentId } from "@/core/state/torrent-id"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { cn } from "@/ui/foundation/class-names"
import { useScrollToTop } from "@/ui/foundation/use-scroll-to-top"
import type { FoundTorrent } from "./found-torrents"

/** Estimated height in px of rows that haven't been measured yet. */
const USUAL_ROW_HEIGHT = 128
const FIRST_VIEW = { width: 0, height: 600 }

interface TorrentListScrollAreaProps {
    results: FoundTorrent[]
    /** Identifies the search, filters and sorting. When it changes, the list scrolls to its first result. */
    view: string
    /** IDs of the selected torrents, whose rows stick to the edge of the list when they would scroll out of view. */
    selectedIds: ReadonlySet<string>
    children: (result: FoundTorrent) => ReactNode
}

/**
 * A list that renders only the selected rows and those near the viewport. On wide screens, the list scrolls separately;
 * on narrow ones, together with the content above it.
 */
export function TorrentListScrollArea({ results, view, selectedIds, children }: TorrentListScrollAreaProps) {
    const viewport = useRef<HTMLDivElement>(null)
    useScrollToTop(viewport, view)
    const [scrollMargin, setScrollMargin] = useState(0)
    const isSelected = ({ torrent }: FoundTorrent) => selectedIds.has(getTorrentId(torrent))
    const rows = useVirtualizer<HTMLElement, HTMLElement>({
        count: results.length,
        getScrollElement: () => findScroller(viewport.current),
        getItemKey: (index) => getKey(results[index]),
        estimateSize: () => USUAL_ROW_HEIGHT,
        measureElement: measureRow,
        initialRect: FIRST_VIEW,
        overscan: 3,
        scrollMargin,
        rangeExtractor: (range) => {
            const selected = results.flatMap((result, index) => (isSelected(result) ? index : []))
            return [...new Set([...defaultRangeExtractor(range), ...selected])].sort((a, b) => a - b)
        },
    })

    // Measure after every render, because the height of the content above the list may have changed.
    useLayoutEffect(() => setScrollMargin(measureSpaceAbove(viewport.current)))

    const drawn = rows.getVirtualItems()
    const space = (from: number, to: number) => to > from && <div aria-hidden="true" style={{ height: to - from }} />
    return (
        <div className="relative -mr-3 flex grow flex-col xl:min-h-0">
            <ScrollArea
                viewportRef={viewport}
                className="grow max-xl:overflow-visible xl:min-h-0"
                viewportClass="max-xl:overflow-visible!"
            >
                {drawn.map(({ key, index, start }, place) => {
                    const result = results[index] as FoundTorrent
                    return (
                        <Fragment key={key}>
                            {space(drawn[place - 1]?.end ?? scrollMargin, start)}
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
                {space(drawn.at(-1)?.end ?? scrollMargin, scrollMargin + rows.getTotalSize())}
            </ScrollArea>
            <div className="pointer-events-none absolute inset-x-0 top-0 h-3 fade-from-t max-xl:hidden" />
            <div className="pointer-events-none absolute inset-x-0 bottom-0 h-3 fade-from-b max-xl:hidden" />
        </div>
    )
}

/**
 * Returns a row's height from the resize observer. Measuring it directly would force a layout and delay the first
 * results.
 */
function measureRow(
    row: HTMLElement,
    change: ResizeObserverEntry | undefined,
    rows: Virtualizer<HTMLElement, HTMLElement>,
): number {
    const measured = change?.borderBoxSize[0]
    if (measured) return Math.round(measured.blockSize)
    return rows.measurementsCache[rows.indexFromElement(row)]?.size ?? USUAL_ROW_HEIGHT
}

function findScroller(element: HTMLElement | null): HTMLElement | null {
    return element && getComputedStyle(element).overflowY === "visible" ? findScroller(element.parentElement) : element
}

function measureSpaceAbove(viewport: HTMLElement | null): number {
    const scroller = findScroller(viewport)
    if (!viewport || !scroller || scroller === viewport) return 0
    return Math.round(viewport.getBoundingClientRect().top - scroller.getBoundingClientRect().top + scroller.scrollTop)
}

/** Includes the provider, because two providers may return the same torrent. */
function getKey(result: FoundTorrent | undefined): string {
    const { provider, infoHash, link } = result?.torrent ?? {}
    return `${provider} ${infoHash} ${link}`
}
