import { type ComponentProps, memo, type ReactNode } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { useServerStatus } from "@/core/state/server-status"
import { ContextMenu, ContextMenuContent } from "@/ui/overlays/context-menu"

export interface TovContextMenuProps extends ComponentProps<typeof ContextMenu> {
    /** The menu items. */
    content?: ReactNode
    availableWhenOffline?: boolean
    hideMenuIf?: boolean
}

/** A context menu for the `ContextMenuTrigger` among its children. */
export const TovContextMenu = memo(function TovContextMenu({
    content,
    availableWhenOffline = true,
    hideMenuIf = false,
    children,
    ...rest
}: TovContextMenuProps) {
    const isOffline = useServerStatus()?.isOffline === true
    const { isMobile } = useIsMobile()
    return (
        <ContextMenu {...rest}>
            {children}
            {(availableWhenOffline || !isOffline) && !hideMenuIf && (
                <ContextMenuContent
                    data-tov-context-menu-content
                    // Narrow windows have no room for a menu beside the pointer.
                    side={isMobile ? "bottom" : "right"}
                    className="max-w-80"
                >
                    {content}
                </ContextMenuContent>
            )}
        </ContextMenu>
    )
})
