import type { ReactNode } from "react"
import { SortableHandle } from "@/ui/form/sortable-list"

interface SortableEditorRowProps {
    /** Names the row in the label of its handle, for screen readers. */
    name: string
    children: ReactNode
}

/** A row of a `SortableList` that is dragged by its handle. */
export function SortableEditorRow({ name, children }: SortableEditorRowProps) {
    return (
        <div className="flex gap-2">
            <SortableHandle label={`Move ${name}`} />
            <div className="min-w-0 grow">{children}</div>
        </div>
    )
}
