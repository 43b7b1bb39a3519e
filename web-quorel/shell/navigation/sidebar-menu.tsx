import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"
import { VerticalMenu, type VerticalMenuProps } from "@/ui/navigation/vertical-menu"

/** A menu of the sidebar. Following one of its links closes the drawer that holds it in narrow windows. */
export function SidebarMenu(props: VerticalMenuProps) {
    const { setOpen } = useAppSidebarContext()
    return <VerticalMenu isSidebar onLinkItemClick={() => setOpen(false)} {...props} />
}
