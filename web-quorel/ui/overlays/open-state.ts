import { useState } from "react"

interface OpenStateProps {
    /** If set, the caller controls the state, and `onOpenChange` only requests a change. */
    open?: boolean
    defaultOpen?: boolean
    onOpenChange?: (open: boolean) => void
}

export function useOpenState({ open, defaultOpen = false, onOpenChange }: OpenStateProps) {
    const [ownOpen, setOwnOpen] = useState(defaultOpen)

    function changeOpen(next: boolean): void {
        setOwnOpen(next)
        onOpenChange?.(next)
    }

    return [open ?? ownOpen, changeOpen] as const
}
