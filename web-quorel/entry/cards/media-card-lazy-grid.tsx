import { Children, type CSSProperties, isValidElement, useMemo, useRef } from "react"
import { useMediaCardColumns } from "@/entry/cards/media-card-columns"
import { MediaCardColumns, MediaCardGrid, type MediaCardGridProps, NothingToSee } from "@/entry/cards/media-card-grid"
import { useVisibleRows } from "@/entry/cards/use-visible-rows"

/** Grids with up to this many cards render all of them. */
const MAX_AT_ONCE = 48

export type MediaCardLazyGridProps = MediaCardGridProps & {
    /** The number of children. */
    itemCount: number
}

/**
 * A card grid for lists of any length. In long lists, only the first row and the rows near the viewport are rendered.
 */
export function MediaCardLazyGrid({ itemCount, ...grid }: MediaCardLazyGridProps) {
    if (itemCount === 0) return <NothingToSee />
    return itemCount <= MAX_AT_ONCE ? <MediaCardGrid {...grid} /> : <MediaCardLazyGridRenderer {...grid} />
}

function MediaCardLazyGridRenderer({ maxCol, children, ...rest }: MediaCardGridProps) {
    const cards = useMemo(() => Children.toArray(children), [children])
    const grid = useRef<HTMLDivElement>(null)
    const { columns, rowHeight, gap, rowCount, rows } = useVisibleRows(grid, cards.length, useMediaCardColumns(maxCol))

    function renderRows(first: number, end: number) {
        return cards.slice(first * columns, end * columns).map((card, place) => {
            const index = first * columns + place
            return (
                <div
                    key={isValidElement(card) ? card.key : index}
                    data-media-card-lazy-grid-item
                    data-index={index}
                    className="min-w-0"
                >
                    <div data-media-card-lazy-grid-item-content className="h-full">
                        {card}
                    </div>
                </div>
            )
        })
    }

    function renderPlaceholder(key: string, first: number, end: number) {
        if (end <= first) return null
        return (
            <div
                key={key}
                data-media-card-lazy-grid-item-skeleton
                aria-hidden="true"
                className="col-span-full"
                style={{ ...getSkeletonStyle(columns, rowHeight), height: (end - first) * rowHeight - gap }}
            />
        )
    }

    // The first row is always rendered, because its height is used for all rows.
    const first = Math.max(rows.first, 1)
    const end = Math.max(rows.end, first)
    // Until the rows have been measured, reserve more height than they need. The browser would scroll up if the page
    // became too short for the current scroll position.
    const style = rowHeight ? rest.style : { ...rest.style, minHeight: `${rowCount * 100}vh` }
    return (
        <div {...rest} data-media-card-lazy-grid-renderer style={style}>
            <MediaCardColumns ref={grid} data-media-card-lazy-grid maxCol={maxCol}>
                {renderRows(0, 1)}
                {renderPlaceholder("above", 1, first)}
                {renderRows(first, end)}
                {renderPlaceholder("below", end, rowCount)}
            </MediaCardColumns>
        </div>
    )
}

/** A placeholder for the cover, with space below it for the card's text. */
const SKELETON = `url("data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg"><rect rx="14" fill="#fff" fill-opacity=".05" style="width:calc(100% - 1rem);height:calc(100% - 5.5rem)"/></svg>`,
)}")`

/**
 * Returns a style that paints the placeholders as a background image, without an element for each card. Placeholders
 * are visible when the user scrolls faster than rows are rendered.
 */
function getSkeletonStyle(columns: number, rowHeight: number): CSSProperties {
    return { backgroundImage: SKELETON, backgroundSize: `calc((100% + 1rem) / ${columns}) ${rowHeight}px` }
}
