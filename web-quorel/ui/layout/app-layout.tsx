import { cva, type VariantProps } from "class-variance-authority"
import { useAtomValue } from "jotai"
import { type ComponentProps, useContext } from "react"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerActiveAtom } from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { AppSidebarContext, type AppSidebarSize } from "@/ui/layout/app-sidebar-context"

export const APP_LAYOUT_STYLES = defineStyles({
    root: cva("UI-AppLayout__root appLayout flex w-full select-none pt-4", {
        variants: {
            withSidebar: { true: "with-sidebar flex-row", false: "flex-col" },
            sidebarSize: {
                slim: "sidebar-slim",
                sm: "sidebar-sm",
                md: "sidebar-md",
                lg: "sidebar-lg",
                xl: "sidebar-xl",
            },
        },
        compoundVariants: [
            { withSidebar: true, sidebarSize: "slim", className: "lg:[&>.appLayout]:pl-20" },
            { withSidebar: true, sidebarSize: "sm", className: "lg:[&>.appLayout]:pl-48" },
            { withSidebar: true, sidebarSize: "md", className: "lg:[&>.appLayout]:pl-64" },
            { withSidebar: true, sidebarSize: "lg", className: "lg:[&>.appLayout]:pl-80" },
            { withSidebar: true, sidebarSize: "xl", className: "lg:[&>.appLayout]:pl-100" },
        ],
        defaultVariants: { withSidebar: false, sidebarSize: "md" },
    }),
})

export const APP_LAYOUT_SIDEBAR_STYLES = defineStyles({
    root: cva([
        "UI-AppLayoutSidebar__root fixed inset-y-0 left-0 z-panel hidden flex-none flex-col pt-(--title-bar-height) lg:flex",
        "[.sidebar-slim>&]:w-20 [.sidebar-sm>&]:w-48 [.sidebar-md>&]:w-64 [.sidebar-lg>&]:w-80 [.sidebar-xl>&]:w-100",
    ]),
})

export const APP_LAYOUT_CONTENT_STYLES = defineStyles({
    root: cva("UI-AppLayoutContent__root"),
})

export const APP_LAYOUT_GRID_STYLES = defineStyles({
    root: cva("UI-AppLayoutGrid__root grid grid-cols-1", {
        variants: {
            breakBelow: {
                sm: "sm:grid-cols-(--columns)",
                md: "md:grid-cols-(--columns)",
                lg: "lg:grid-cols-(--columns)",
                xl: "xl:grid-cols-(--columns)",
                "2xl": "2xl:grid-cols-(--columns)",
            },
            cols: {
                1: "[--columns:repeat(1,minmax(0,1fr))]",
                2: "[--columns:repeat(2,minmax(0,1fr))]",
                3: "[--columns:repeat(3,minmax(0,1fr))]",
                4: "[--columns:repeat(4,minmax(0,1fr))]",
                5: "[--columns:repeat(5,minmax(0,1fr))]",
                6: "[--columns:repeat(6,minmax(0,1fr))]",
            },
            spacing: { sm: "gap-2", md: "gap-4", lg: "gap-8", xl: "gap-10", "2xl": "gap-12" },
        },
        defaultVariants: { breakBelow: "xl", cols: 3, spacing: "md" },
    }),
})

export const APP_LAYOUT_STACK_STYLES = defineStyles({
    root: cva("UI-AppLayoutStack__root flex flex-col", {
        variants: { spacing: { sm: "gap-2", md: "gap-4", lg: "gap-8", xl: "gap-10" } },
        defaultVariants: { spacing: "md" },
    }),
})

export type AppLayoutProps = ComponentProps<"div"> & {
    /** Whether the layouts inside this one leave space for the sidebar. */
    withSidebar?: boolean
    sidebarSize?: AppSidebarSize
}

export function AppLayout({ withSidebar = false, sidebarSize, className, ...rest }: AppLayoutProps) {
    const { size } = useContext(AppSidebarContext)
    return (
        <div
            {...rest}
            className={cn(APP_LAYOUT_STYLES.root({ withSidebar, sidebarSize: size ?? sidebarSize }), className)}
        />
    )
}

/** The sidebar's container. It's hidden while the player fills the screen. */
export function AppLayoutSidebar({ className, children, ...rest }: ComponentProps<"aside">) {
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerActiveAtom)
    return (
        <aside
            {...rest}
            hidden={isFullscreen && !isMiniPlayer}
            className={cn(APP_LAYOUT_SIDEBAR_STYLES.root(), className)}
        >
            {children}
        </aside>
    )
}

export function AppLayoutContent({ className, ...rest }: ComponentProps<"main">) {
    return <main {...rest} className={cn(APP_LAYOUT_CONTENT_STYLES.root(), className)} />
}

export type AppLayoutGridProps = ComponentProps<"section"> & VariantProps<typeof APP_LAYOUT_GRID_STYLES.root>

export function AppLayoutGrid({ breakBelow, cols, spacing, className, ...rest }: AppLayoutGridProps) {
    return <section {...rest} className={cn(APP_LAYOUT_GRID_STYLES.root({ breakBelow, cols, spacing }), className)} />
}

export type AppLayoutStackProps = ComponentProps<"div"> & VariantProps<typeof APP_LAYOUT_STACK_STYLES.root>

export function AppLayoutStack({ spacing, className, ...rest }: AppLayoutStackProps) {
    return <div {...rest} className={cn(APP_LAYOUT_STACK_STYLES.root({ spacing }), className)} />
}
