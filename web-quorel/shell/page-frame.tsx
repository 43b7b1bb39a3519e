import type { ReactNode } from "react"
import { AppLayout, AppLayoutContent, AppLayoutSidebar } from "@/ui/layout/app-layout"
import { AppSidebarProvider } from "@/ui/layout/app-sidebar-context"

/** Keeps the page below the window's title bar. In wide windows, 1rem of the space comes from the inner `AppLayout`. */
const TOP_EDGE = "pt-[max(1rem,var(--title-bar-height)-1rem)] max-lg:pt-(--title-bar-height)"

/** The sidebar at the left and the page beside it. */
export function PageFrame({ sidebar, children }: { sidebar: ReactNode; children: ReactNode }) {
    return (
        <AppSidebarProvider>
            <AppLayout withSidebar sidebarSize="slim" className={TOP_EDGE}>
                <AppLayoutSidebar>{sidebar}</AppLayoutSidebar>
                <AppLayout className="max-lg:pt-0">
                    <AppLayoutContent>{children}</AppLayoutContent>
                </AppLayout>
            </AppLayout>
        </AppSidebarProvider>
    )
}
