import { type PointerEvent, useState } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"

/** Beside the page the sidebar shows icons alone, and names while the pointer is over it, if the user wants that. */
export function useSidebarExpansion() {
    const { expandSidebarOnHover, disableSidebarTransparency } = useThemeSettings()
    const { isBelowBreakpoint } = useAppSidebarContext()
    const [isHovered, setIsHovered] = useState(false)

    const canExpand = expandSidebarOnHover && !isBelowBreakpoint
    const isExpanded = canExpand && isHovered
    const isTransparent = !disableSidebarTransparency && !isBelowBreakpoint
    return {
        isExpanded,
        isCollapsed: !isBelowBreakpoint && !isExpanded,
        /** With an opaque sidebar, a shade runs ahead of its growing edge. */
        hasEdgeShade: canExpand && disableSidebarTransparency,
        panel: {
            // Also hears of the panels that open from it, which lie beside it.
            onPointerOver: ({ currentTarget, target }: PointerEvent) =>
                setIsHovered(canExpand && currentTarget.contains(target as Node)),
            onPointerLeave: () => setIsHovered(false),
            className: cn(
                "w-full justify-between gap-3 px-4 pt-5 pb-4 transition-[width] duration-300 [scrollbar-width:none]",
                isTransparent && "bg-transparent",
                isExpanded && "w-65",
                isExpanded && isTransparent && "rounded-r-xl border-border bg-background",
            ),
        },
    }
}
