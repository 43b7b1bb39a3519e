import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"
import { VerticalMenu, type VerticalMenuProps } from "@/ui/navigation/vertical-menu"

/** A menu in the sidebar. In narrow windows, clicking a link also closes the drawer around it. */
export function SidebarMenu(props: VerticalMenuProps) {
    const { setOpen } = useAppSidebarContext()
    return <VerticalMenu isSidebar onLinkItemClick={() => setOpen(false)} {...props} />
}
