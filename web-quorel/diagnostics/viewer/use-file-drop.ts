import { type DragEvent, useState } from "react"

/**
 * Returns `dropTarget`, the props for an element that accepts dropped files. Counts the entered elements, because the
 * pointer also enters and leaves each child.
 */
export function useFileDrop(onFile: (file: File) => void) {
    const [depth, setDepth] = useState(0)

    function handle(event: DragEvent, change: (before: number) => number): void {
        event.preventDefault()
        event.stopPropagation()
        setDepth(change)
    }

    return {
        isDraggedOver: depth > 0,
        dropTarget: {
            onDragEnter: (event: DragEvent) => handle(event, (before) => before + 1),
            onDragLeave: (event: DragEvent) => handle(event, (before) => before - 1),
            onDragOver: (event: DragEvent) => handle(event, (before) => before),
            onDrop: (event: DragEvent) => {
                handle(event, () => 0)
                const [file] = event.dataTransfer.files
                if (file) onFile(file)
            },
        },
    }
}
