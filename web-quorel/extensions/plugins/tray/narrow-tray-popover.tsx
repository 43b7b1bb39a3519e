import { Blocks } from "lucide-react"
import type { ReactNode } from "react"
import { IconButton } from "@/ui/feedback/button"
import { Popover } from "@/ui/overlays/popover"

export interface NarrowTrayPopoverProps {
    open: boolean
    onOpenChange: (isOpen: boolean) => void
    /** Of the window. */
    width: number
    children: ReactNode
}

/** Holds the tray where there is no room for a sidebar. */
export function NarrowTrayPopover({ width, children, ...state }: NarrowTrayPopoverProps) {
    return (
        <Popover
            {...state}
            modal={false}
            trigger={<IconButton aria-label="Tray Plugins" icon={<Blocks />} intent="gray-basic" rounded />}
            side="bottom"
            className="p-2"
            style={{ width: width - 50 }}
        >
            {children}
        </Popover>
    )
}
