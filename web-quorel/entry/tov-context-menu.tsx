import { type ComponentProps, memo, type ReactNode } from "react"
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
    return (
        <ContextMenu {...rest}>
            {children}
            {(availableWhenOffline || !isOffline) && !hideMenuIf && (
                <ContextMenuContent data-tov-context-menu-content className="max-w-80">
                    {content}
                </ContextMenuContent>
            )}
        </ContextMenu>
    )
})
