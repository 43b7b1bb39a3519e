import type { ReactNode } from "react"
import { AppLayout, AppLayoutContent, AppLayoutSidebar } from "@/ui/layout/app-layout"
import { AppSidebarProvider } from "@/ui/layout/app-sidebar-context"

/** Narrow windows have the top bar at their very edge. */
const TOP_BAR_FIRST = "max-lg:pt-0"

/** The sidebar at the left and the page beside it. */
export function PageFrame({ sidebar, children }: { sidebar: ReactNode; children: ReactNode }) {
    return (
        <AppSidebarProvider>
            <AppLayout withSidebar sidebarSize="slim" className={TOP_BAR_FIRST}>
                <AppLayoutSidebar>{sidebar}</AppLayoutSidebar>
                <AppLayout className={TOP_BAR_FIRST}>
                    <AppLayoutContent>{children}</AppLayoutContent>
                </AppLayout>
            </AppLayout>
        </AppSidebarProvider>
    )
}
