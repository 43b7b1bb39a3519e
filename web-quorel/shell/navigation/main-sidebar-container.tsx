import { useLogout } from "@/core/navigation/authentication"
import { AppSidebar } from "@/ui/layout/app-sidebar"
import { AnilistLoginModal } from "../places"
import { MainSidebar } from "./main-sidebar"
import { SidebarBottomItems } from "./sidebar-bottom-items"
import { SidebarEdgeShade } from "./sidebar-edge-shade"
import { UpdateEntry } from "./update-entry"
import { useSidebarExpansion } from "./use-sidebar-expansion"
import { UserMenu } from "./user-menu"

/** The sidebar, which also fills the drawer of narrow windows. */
export function MainSidebarContainer() {
    const expansion = useSidebarExpansion()
    const { isCollapsed, isExpanded } = expansion
    const { mutate: logout } = useLogout()
    const onLogout = () => logout()
    return (
        <>
            {expansion.hasEdgeShade && <SidebarEdgeShade isMoved={isExpanded} />}
            <AppSidebar {...expansion.panel}>
                <MainSidebar isCollapsed={isCollapsed} />
                <div className="flex flex-col gap-1">
                    <UpdateEntry collapsed={isCollapsed} />
                    <SidebarBottomItems isCollapsed={isCollapsed} onLogout={onLogout} />
                    <UserMenu isCollapsed={isCollapsed} expandedSidebar={isExpanded} onLogout={onLogout} />
                </div>
            </AppSidebar>
            {/* Beside the sidebar, which stands in the page twice while its drawer is open. */}
            <AnilistLoginModal />
        </>
    )
}
