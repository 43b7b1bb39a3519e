/*
 * Shows that an update is available. The sidebar's own instance renders the update modal for the
 * desktop app or the browser, while the instance in the drawer renders a plain entry that closes
 * the drawer and asks for the dialog to open.
 */
import { CircleAlert } from "lucide-react"
import { useState } from "react"
import { useGetLatestUpdate } from "@/core/api/releases"
import { useServerStatus } from "@/core/state/server-status"
import { DesktopUpdateModal } from "@/core/views/desktop-update-modal"
import { openDesktopUpdate } from "@/core/views/desktop-updater"
import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"
import { UpdateModal } from "../places"
import { SidebarMenu } from "./sidebar-menu"

/**
 * The sidebar's entry for an available update, and the dialog that it opens. The entry in the drawer opens the same
 * dialog instead of mounting another one.
 */
export function UpdateEntry({ collapsed }: { collapsed: boolean }) {
    const { open } = useAppSidebarContext()
    // Keeps the drawer's state from the first render. Reading "open" directly would turn the
    // drawer's entry into a second modal as soon as the drawer starts to close.
    const [isInDrawer] = useState(open)
    if (isInDrawer) return <DrawerEntry />
    return window.desktopBridge ? <DesktopUpdateModal collapsed={collapsed} /> : <UpdateModal collapsed={collapsed} />
}

function DrawerEntry() {
    const isCheckOff = useServerStatus()?.settings?.library?.disableUpdateCheck === true
    const { data: update } = useGetLatestUpdate({ enabled: !isCheckOff })
    const { setOpen: setDrawerOpen } = useAppSidebarContext()
    // The setting is checked here too, so the entry stays hidden even if the query still holds an
    // earlier result.
    if (isCheckOff || !update?.release) return null

    const show = () => {
        setDrawerOpen(false)
        openDesktopUpdate()
    }
    return (
        <SidebarMenu
            aria-label="Update"
            itemIconClass={window.desktopBridge ? "text-orange-400" : "text-brand"}
            items={[{ name: "Update available", iconType: CircleAlert, onClick: show }]}
        />
    )
}
