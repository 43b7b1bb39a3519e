import type { ReactNode } from "react"
import { CommandItem, CommandShortcut } from "@/ui/overlays/command-menu"

interface TovCommandRowProps {
    /** Unique within the palette. */
    id: string
    hint?: string
    icon?: ReactNode
    /** It answers nothing that was typed: Enter takes it only when the user has gone to it. */
    "data-only-by-hand"?: boolean
    onSelect: () => void
    children: ReactNode
}

/** A line of text that does something, with a word on what at its end. */
export function TovCommandRow({ id, hint, icon, children, ...item }: TovCommandRowProps) {
    return (
        <CommandItem {...item} value={id} leftIcon={icon}>
            <span className="shrink-0">{children}</span>
            {hint && <CommandShortcut className="min-w-0 truncate tracking-normal">{hint}</CommandShortcut>}
        </CommandItem>
    )
}
