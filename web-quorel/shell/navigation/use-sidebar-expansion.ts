import { type PointerEvent, useState } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"

/**
 * Returns the sidebar's state and props. In wide windows, the sidebar shows only icons. A setting lets it expand on
 * hover to show names.
 */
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
        /** Whether a gradient moves ahead of the sidebar's edge while the sidebar expands. Used for opaque sidebars. */
        hasEdgeShade: canExpand && disableSidebarTransparency,
        panel: {
            // Panels that open from the sidebar don't count as part of it. React also sends their events here, although
            // they are outside this element.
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
