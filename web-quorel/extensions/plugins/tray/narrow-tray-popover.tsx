import { Blocks } from "lucide-react"
import type { ReactNode } from "react"
import { IconButton } from "@/ui/feedback/button"
import { Popover } from "@/ui/overlays/popover"

export interface NarrowTrayPopoverProps {
    open: boolean
    onOpenChange: (isOpen: boolean) => void
    /** Width of the window. */
    width: number
    children: ReactNode
}

/** Shows the tray in a popover, for windows that are too narrow for the sidebar. */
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
