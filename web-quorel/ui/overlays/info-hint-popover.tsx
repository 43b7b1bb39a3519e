/*
 * Wraps a popover around a faint icon button, which becomes fully visible on hover or keyboard
 * focus.
 */
import { Info } from "lucide-react"
import type { ReactNode } from "react"
import { IconButton } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { Popover } from "@/ui/overlays/popover"

/**
 * `className` styles the panel and `triggerClass` the icon button. Both are added after the
 * default classes.
 */
export interface InfoHintPopoverProps {
    content: ReactNode
    className?: string
    triggerClass?: string
}

/** An info icon that shows a hint when clicked. */
export function InfoHintPopover({ content, className, triggerClass }: InfoHintPopoverProps) {
    // The panel and the button have separate labels, since an icon gives neither of them a
    // readable name.
    return (
        <Popover
            aria-label="Hint"
            className={cn("text-sm", className)}
            trigger={
                <IconButton
                    aria-label="Show a hint"
                    intent="gray-basic"
                    size="xs"
                    icon={<Info />}
                    className={cn("opacity-45 hover:opacity-100 focus-visible:opacity-100", triggerClass)}
                />
            }
        >
            {content}
        </Popover>
    )
}
