import type { LucideIcon } from "lucide-react"
import type { ReactNode } from "react"

interface TransferFigureProps {
    icon: LucideIcon
    /** Accessible name of the icon. */
    label: string
    children: ReactNode
}

/** A value with an icon, such as a speed or the remaining time. */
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
