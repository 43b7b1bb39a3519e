import type { ReactNode } from "react"
import { CommandItem, CommandShortcut } from "@/ui/overlays/command-menu"

interface TovCommandRowProps {
    /** Unique within the palette. */
    id: string
    hint?: string
    icon?: ReactNode
    onSelect: () => void
    children: ReactNode
}

/** A line of text that does something, with a word on what at its end. */
export function TovCommandRow({ id, hint, icon, onSelect, children }: TovCommandRowProps) {
    return (
        <CommandItem value={id} leftIcon={icon} onSelect={onSelect}>
            <span className="shrink-0">{children}</span>
            {hint && <CommandShortcut className="min-w-0 truncate tracking-normal">{hint}</CommandShortcut>}
        </CommandItem>
    )
}
