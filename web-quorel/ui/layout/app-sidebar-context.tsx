import { createContext, type ReactNode, useContext, useMemo, useState } from "react"
import { useIsWindowBelow } from "@/core/browser/window-width"

const SIDEBAR_BREAKPOINT = 1024

export type AppSidebarSize = "slim" | "sm" | "md" | "lg" | "xl"

export interface AppSidebarContextValue {
    /** On small screens: whether the drawer that contains the sidebar is open. */
    open: boolean
    setOpen: (open: boolean) => void
    /** Overrides `AppLayout`'s `sidebarSize`. */
    size?: AppSidebarSize
    setSize: (size: AppSidebarSize) => void
    isBelowBreakpoint: boolean
}

const WITHOUT_PROVIDER: AppSidebarContextValue = {
    open: false,
    setOpen: () => {},
    size: "md",
    setSize: () => {},
    isBelowBreakpoint: false,
}

export const AppSidebarContext = createContext(WITHOUT_PROVIDER)

export function useAppSidebarContext(): AppSidebarContextValue {
    const context = useContext(AppSidebarContext)
    if (context === WITHOUT_PROVIDER) {
        throw new Error("useAppSidebarContext must be used within a AppSidebarProvider")
    }
    return context
}

export interface AppSidebarProviderProps {
    children?: ReactNode
    onOpenChange?: (open: boolean) => void
    onSizeChange?: (size: AppSidebarSize) => void
}

export function AppSidebarProvider({ children, onOpenChange, onSizeChange }: AppSidebarProviderProps) {
    const [open, setOpen] = useState(false)
    const [size, setSize] = useState<AppSidebarSize>()
    const isBelowBreakpoint = useIsWindowBelow(SIDEBAR_BREAKPOINT)

    const context = useMemo(
        () => ({
            open,
            setOpen: (next: boolean) => {
                onOpenChange?.(next)
                setOpen(next)
            },
            size,
            setSize: (next: AppSidebarSize) => {
                onSizeChange?.(next)
                setSize(next)
            },
            isBelowBreakpoint,
        }),
        [open, size, isBelowBreakpoint, onOpenChange, onSizeChange],
    )
    return <AppSidebarContext value={context}>{children}</AppSidebarContext>
}
