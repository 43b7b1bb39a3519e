import type { LucideIcon } from "lucide-react"
import type { ReactNode } from "react"

interface TransferFigureProps {
    icon: LucideIcon
    /** What the figure is. */
    label: string
    children: ReactNode
}

/** A speed or a time in a line of details. */
export function TransferFigure({ icon: Icon, label, children }: TransferFigureProps) {
    return (
        <>
            {" "}
            <span className="mx-1 whitespace-nowrap">
                <Icon role="img" aria-label={label} className="-mt-0.5 mr-1 inline size-3.5 text-muted" />
                {children}
            </span>
        </>
    )
}
