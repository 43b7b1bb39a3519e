import type { ReactNode } from "react"
import { CommandItem, CommandShortcut } from "@/ui/overlays/command-menu"

interface TovCommandRowProps {
    /** Unique within the palette. */
    id: string
    hint?: string
    icon?: ReactNode
    /** If set, the row doesn't count as a match for the input: Enter runs it only after the user has moved to it. */
    "data-only-by-hand"?: boolean
    onSelect: () => void
    children: ReactNode
}

/** A row that runs an action, with an optional hint at its end. */
export function TovCommandRow({ id, hint, icon, children, ...item }: TovCommandRowProps) {
    return (
        <CommandItem {...item} value={id} leftIcon={icon}>
            <span className="shrink-0">{children}</span>
            {hint && <CommandShortcut className="min-w-0 truncate tracking-normal">{hint}</CommandShortcut>}
        </CommandItem>
    )
}
