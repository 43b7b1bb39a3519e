import { type ComponentProps, memo, type ReactNode } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { useServerStatus } from "@/core/state/server-status"
import { ContextMenu, ContextMenuContent } from "@/ui/overlays/context-menu"

export interface TovContextMenuProps extends ComponentProps<typeof ContextMenu> {
    /** The menu's items. */
    content?: ReactNode
    availableWhenOffline?: boolean
    hideMenuIf?: boolean
}

/** The right-click menu of the `ContextMenuTrigger` among its children. Without items, a right click opens nothing. */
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
                    // Beside a finger, a phone has no room for it.
                    side={isMobile ? "bottom" : "right"}
                    className="max-w-80"
                >
                    {content}
                </ContextMenuContent>
            )}
        </ContextMenu>
    )
})
