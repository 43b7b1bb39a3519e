import { AppSidebar } from "@/ui/layout/app-sidebar"
import { AnilistLoginModal, SignOutDialog } from "../places"
import { MainSidebar } from "./main-sidebar"
import { SidebarBottomItems } from "./sidebar-bottom-items"
import { SidebarEdgeShade } from "./sidebar-edge-shade"
import { UpdateEntry } from "./update-entry"
import { useSidebarExpansion } from "./use-sidebar-expansion"
import { UserMenu } from "./user-menu"

/** The sidebar, which is also the content of the drawer in narrow windows. */
export function MainSidebarContainer() {
    const expansion = useSidebarExpansion()
    const { isCollapsed, isExpanded } = expansion
    return (
        <>
            {expansion.hasEdgeShade && <SidebarEdgeShade isMoved={isExpanded} />}
            <AppSidebar {...expansion.panel}>
                <MainSidebar isCollapsed={isCollapsed} />
                <div className="flex flex-col gap-1">
                    <UpdateEntry collapsed={isCollapsed} />
                    <SidebarBottomItems isCollapsed={isCollapsed} />
                    <UserMenu isCollapsed={isCollapsed} expandedSidebar={isExpanded} />
                </div>
            </AppSidebar>
            {/* Keep these dialogs outside the sidebar, which is mounted twice while its drawer is open. */}
            <AnilistLoginModal />
            <SignOutDialog />
        </>
    )
}
