import { cva } from "class-variance-authority"
import { Menu } from "lucide-react"
import { type ComponentProps, useContext } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { AppSidebarContext, useAppSidebarContext } from "@/ui/layout/app-sidebar-context"
import { immediateSlot } from "@/ui/layout/place"
import type { DrawerProps } from "@/ui/overlays/drawer"

export const APP_SIDEBAR_STYLES = defineStyles({
    sidebar: cva(
        "UI-AppSidebar__sidebar flex h-full flex-col overflow-y-auto border-transparent border-r bg-background",
    ),
})

export const APP_SIDEBAR_TRIGGER_STYLES = defineStyles({
    trigger: cva(
        "UI-AppSidebarTrigger__trigger inline-flex size-10 shrink-0 cursor-pointer items-center justify-center rounded-lg text-2xl text-muted transition-colors hover:bg-subtle hover:text-foreground focus-ring active:bg-subtle-highlight lg:hidden",
    ),
})

const SidebarDrawer = immediateSlot<DrawerProps>(() => import("@/ui/overlays/drawer").then((module) => module.Drawer))

/** Shows its children in the sidebar on large screens and in a drawer on small ones. */
export function AppSidebar({ className, children, ...rest }: ComponentProps<"div">) {
    const { open, setOpen, isBelowBreakpoint } = useContext(AppSidebarContext)
    const needsDrawer = useHasBeen(isBelowBreakpoint || open)
    return (
        <>
            <div {...rest} className={cn(APP_SIDEBAR_STYLES.sidebar(), className)}>
                {children}
            </div>
            {needsDrawer && (
                <SidebarDrawer side="left" open={open} onOpenChange={setOpen} onOpenAutoFocus={startAtTop}>
                    {children}
                </SidebarDrawer>
            )}
        </>
    )
}

/** Focuses the drawer itself. By default, the focus would skip all links and go to the first button. */
function startAtTop(event: Event): void {
    event.preventDefault()
    const drawer = event.currentTarget as HTMLElement
    drawer.focus()
}

export function AppSidebarTrigger({ className, ...rest }: ComponentProps<"button">) {
    const { open, setOpen } = useAppSidebarContext()
    return (
        <button
            type="button"
            aria-label="Open sidebar"
            aria-haspopup="dialog"
            aria-expanded={open}
            onClick={() => setOpen(true)}
            {...rest}
            className={cn(APP_SIDEBAR_TRIGGER_STYLES.trigger(), className)}
        >
            <Menu aria-hidden="true" />
        </button>
    )
}
