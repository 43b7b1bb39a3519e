/*
 * Puts a row of tabs inside a horizontal scroller, with a growing spacer on each side that keeps
 * the row in the middle.
 */
import { cn } from "@/ui/foundation/class-names"
import { HorizontalDraggableScroll } from "@/ui/media/horizontal-draggable-scroll"
import { StaticTabs, type StaticTabsItem } from "@/ui/navigation/static-tabs"

export interface MediaGenreSelectorProps {
    items: StaticTabsItem[]
    /** Accessible name, to distinguish this selector from others on the page. */
    label?: string
    /**
     * Applied to the scroller, not to the outermost element, which takes no classes.
     */
    className?: string
    staticTabsClass?: string
    staticTabsTriggerClass?: string
    chevronOverlayClass?: string
}

/** A horizontal list of genres, centered if it fits. */
export function MediaGenreSelector({
    items,
    label = "Genres",
    className,
    staticTabsClass,
    staticTabsTriggerClass,
    chevronOverlayClass,
}: MediaGenreSelectorProps) {
    // The two empty spacers share the free width equally, which centers the tabs. If the tabs are
    // wider than the scroller, the spacers shrink to nothing and the row begins at the scroller's
    // start.
    return (
        <div data-media-genre-selector>
            <HorizontalDraggableScroll className={className} chevronOverlayClass={chevronOverlayClass}>
                <div data-media-genre-selector-scroll-container className="shrink! grow" />
                <StaticTabs
                    aria-label={label}
                    items={items}
                    className={cn("w-fit overflow-visible", staticTabsClass)}
                    triggerClass={staticTabsTriggerClass}
                />
                <div data-media-genre-selector-scroll-container-end className="shrink! grow" />
            </HorizontalDraggableScroll>
        </div>
    )
}
