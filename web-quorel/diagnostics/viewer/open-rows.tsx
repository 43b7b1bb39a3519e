/*
 * Provides rows that expand on click, with their open state stored in a shared context instead of
 * in each row. A row looks up its key in the set of open keys and asks the provider to toggle it.
 * A row that is unmounted and mounted again therefore appears as the user left it.
 */
import { ChevronRight } from "lucide-react"
import { createContext, type ReactNode, useContext, useMemo, useState } from "react"
import { cn } from "@/ui/foundation/class-names"

type RowKey = string | number

interface RowsState {
    open: ReadonlySet<RowKey>
    toggle: (key: RowKey) => void
}

/**
 * The default applies to rows outside `OpenRows`: they stay closed, and clicking them does
 * nothing.
 */
const OpenRowsContext = createContext<RowsState>({ open: new Set(), toggle: () => {} })

/** Stores which rows are open, because long lists unmount rows that are far outside the view. */
export function OpenRows({ children }: { children: ReactNode }) {
    const [open, setOpen] = useState<ReadonlySet<RowKey>>(new Set())
    // Keeps the context value the same object until `open` changes, so that other renders of the
    // provider don't make each row render again.
    const state = useMemo(() => {
        // Builds a new set instead of changing the old one, because React ignores a state update
        // that returns the same object. With 1 and 2 open, toggling 1 gives {2}, and toggling it
        // again gives {2, 1}.
        const toggle = (key: RowKey) =>
            setOpen(
                (before) => new Set(before.has(key) ? [...before].filter((other) => other !== key) : [...before, key]),
            )
        return { open, toggle }
    }, [open])
    return <OpenRowsContext value={state}>{children}</OpenRowsContext>
}

interface OpenableRowProps {
    /** Unique within the surrounding `OpenRows`. */
    rowKey: RowKey
    header: ReactNode
    className?: string
    headerClass?: string
    hasChevron?: boolean
    /** Rendered only while the row is open. */
    children: () => ReactNode
}

/** A row that expands to show its details. */
export function OpenableRow({ rowKey, header, className, headerClass, hasChevron = true, children }: OpenableRowProps) {
    const { open, toggle } = useContext(OpenRowsContext)
    // Keys are compared strictly, so the number 1 and the string "1" are different rows.
    const isOpen = open.has(rowKey)
    return (
        <div className={cn("rounded-lg border", className)}>
            <button
                type="button"
                aria-expanded={isOpen}
                onClick={() => toggle(rowKey)}
                className={cn(
                    "flex w-full cursor-pointer items-center gap-2 rounded-[inherit] px-3 py-2 text-left text-sm transition-colors focus-ring hover:bg-subtle",
                    headerClass,
                )}
            >
                {hasChevron && (
                    <ChevronRight
                        aria-hidden="true"
                        className={cn("size-4 shrink-0 text-muted transition-transform", isOpen && "rotate-90")}
                    />
                )}
                {header}
            </button>
            {isOpen && <div className="select-text space-y-3 border-t p-3 text-sm">{children()}</div>}
        </div>
    )
}
