import {
    type Announcements,
    type CollisionDetection,
    closestCenter,
    DndContext,
    type DragEndEvent,
    type DraggableSyntheticListeners,
    KeyboardSensor,
    MouseSensor,
    rectIntersection,
    TouchSensor,
    useSensor,
    useSensors,
} from "@dnd-kit/core"
import { restrictToVerticalAxis } from "@dnd-kit/modifiers"
import {
    arrayMove,
    SortableContext,
    sortableKeyboardCoordinates,
    useSortable,
    verticalListSortingStrategy,
} from "@dnd-kit/sortable"
import { CSS } from "@dnd-kit/utilities"
import { GripVertical } from "lucide-react"
import { createContext, type ReactNode, type SyntheticEvent, useContext, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { useEventListener } from "@/ui/foundation/use-event-listener"

export interface SortableListProps<Item> {
    items: Item[]
    getKey: (item: Item) => string
    onSort: (items: Item[]) => void
    /** Whether users can drag a row by any part except its controls, instead of only by its handle. */
    isDraggedByRow?: boolean
    className?: string
    rowClass?: string
    /** Renders a row. It must contain a `SortableHandle`, which keyboard users always need. */
    children: (item: Item) => ReactNode
}

export function SortableList<Item>({
    items,
    getKey,
    onSort,
    isDraggedByRow = false,
    className,
    rowClass,
    children,
}: SortableListProps<Item>) {
    const keys = items.map(getKey)
    const [isDragging, setDragging] = useState(false)
    const sensors = useSensors(
        useSensor(MouseSensor, { activationConstraint: { distance: 4 } }),
        // Drag only after a delay, because a finger that moves immediately scrolls the page.
        useSensor(TouchSensor, { activationConstraint: { delay: 200, tolerance: 8 } }),
        useSensor(KeyboardSensor, { coordinateGetter: sortableKeyboardCoordinates }),
    )
    useEscapeForDragOnly(isDragging)

    function drop({ active, over }: DragEndEvent) {
        setDragging(false)
        if (over && over.id !== active.id) {
            onSort(arrayMove(items, keys.indexOf(String(active.id)), keys.indexOf(String(over.id))))
        }
    }

    return (
        <DndContext
            sensors={sensors}
            modifiers={[restrictToVerticalAxis]}
            collisionDetection={findRowBelow}
            accessibility={{ announcements: announcePlaces(keys) }}
            onDragStart={() => setDragging(true)}
            onDragCancel={() => setDragging(false)}
            onDragEnd={drop}
        >
            <SortableContext items={keys} strategy={verticalListSortingStrategy}>
                <ul className={className}>
                    {items.map((item, index) => (
                        <SortableRow
                            key={keys[index]}
                            id={keys[index] ?? ""}
                            isDraggedByRow={isDraggedByRow}
                            className={rowClass}
                        >
                            {children(item)}
                        </SortableRow>
                    ))}
                </ul>
            </SortableContext>
        </DndContext>
    )
}

/**
 * Returns the row closest to the dragged one. Returns no row if the dragged row is outside the list, so that dropping
 * it there doesn't change the order.
 */
const findRowBelow: CollisionDetection = (drag) => (rectIntersection(drag).length ? closestCenter(drag) : [])

/** Prevents Escape from closing a surrounding dialog while a row is dragged. */
function useEscapeForDragOnly(isDragging: boolean): void {
    useEventListener(
        "keydown",
        (event) => {
            if (isDragging && event.key === "Escape") event.preventDefault()
        },
        undefined,
        true,
    )
}

function announcePlaces(keys: string[]): Announcements {
    const place = (row: { id: string | number } | null) =>
        row ? `Position ${keys.indexOf(String(row.id)) + 1} of ${keys.length}.` : "Outside the list."
    return {
        onDragStart: ({ active }) => `Picked up. ${place(active)}`,
        onDragOver: ({ over }) => place(over),
        onDragEnd: ({ over }) => `Dropped. ${place(over)}`,
        onDragCancel: ({ active }) => `Cancelled. ${place(active)}`,
    }
}

const HandleContext = createContext<Pick<
    ReturnType<typeof useSortable>,
    "attributes" | "listeners" | "setActivatorNodeRef"
> | null>(null)

interface SortableRowProps {
    id: string
    isDraggedByRow: boolean
    className?: string
    children: ReactNode
}

function SortableRow({ id, isDraggedByRow, className, children }: SortableRowProps) {
    const { attributes, listeners, setActivatorNodeRef, setNodeRef, transform, transition, isDragging } = useSortable({
        id,
    })
    return (
        <li
            ref={setNodeRef}
            onMouseDown={isDraggedByRow ? besideControls(listeners?.onMouseDown) : undefined}
            onTouchStart={isDraggedByRow ? besideControls(listeners?.onTouchStart) : undefined}
            // Ignore the scaling, so that a row keeps its own height when it takes another row's position.
            style={{ transform: CSS.Translate.toString(transform), transition }}
            className={cn(isDraggedByRow && "cursor-grab", isDragging && "relative z-1 cursor-grabbing", className)}
            data-dragging={isDragging || undefined}
        >
            <HandleContext value={{ attributes, listeners, setActivatorNodeRef }}>{children}</HandleContext>
        </li>
    )
}

function besideControls(start: NonNullable<DraggableSyntheticListeners>[string] | undefined) {
    return (event: SyntheticEvent) => {
        if (!(event.target as Element).closest("button, a, input, select, textarea")) start?.(event)
    }
}

/** The drag handle of a row. With the keyboard, Space picks up the row and the arrow keys move it. */
export function SortableHandle({ label, className }: { label: string; className?: string }) {
    const handle = useContext(HandleContext)
    return (
        <button
            {...handle?.attributes}
            {...handle?.listeners}
            ref={handle?.setActivatorNodeRef}
            type="button"
            aria-label={label}
            className={cn(
                "flex shrink-0 cursor-grab items-center self-stretch rounded-md text-muted focus-ring hover:text-foreground active:cursor-grabbing",
                className,
            )}
        >
            <GripVertical aria-hidden="true" className="size-5" />
        </button>
    )
}
