/*
 * Renders the sidebar's lower menu: Covena if the server enables it, then extensions, offline and
 * settings, and in narrow windows also an entry for signing in or out. An entry either links to a
 * page or sets a shared atom that opens a dialog rendered elsewhere. The badges read their own
 * state, so a new count doesn't have to pass through the menu's props.
 */
import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { CloudDownload, LogIn, LogOut, Puzzle, Settings, Users } from "lucide-react"
import { useGetExtensionUpdateData, useInvalidExtensionCount } from "@/core/api/extensions"
import { usePathname } from "@/core/navigation/router"
import { anilistLoginModalOpenAtom } from "@/core/state/anilist-login-modal"
import { syncIsActiveAtom } from "@/core/state/offline-sync"
import { useIsSimulatedUser, useServerStatus } from "@/core/state/server-status"
import { covenaModalOpenAtom, useCovenaStatus } from "@/playback/covena/covena-state"
import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"
import type { VerticalMenuItem } from "@/ui/navigation/vertical-menu"
import { SidebarBadge } from "./sidebar-badge"
import { SidebarMenu } from "./sidebar-menu"
import { signOutDialogOpenAtom } from "./sign-out-dialog-open"

export function SidebarBottomItems({ isCollapsed }: { isCollapsed: boolean }) {
    const pathname = usePathname()
    const { isBelowBreakpoint, setOpen: setDrawerOpen } = useAppSidebarContext()
    const isSimulatedUser = useIsSimulatedUser()
    const openLogin = useSetAtom(anilistLoginModalOpenAtom)
    const isSyncing = useAtomValue(syncIsActiveAtom)
    const openSignOutDialog = useSetAtom(signOutDialogOpenAtom)

    // Closes the drawer before opening the login dialog, so that the two aren't open on top of
    // each other.
    const signIn = () => {
        setDrawerOpen(false)
        openLogin(true)
    }
    // A simulated user has no account to leave, so the same place in the menu offers to sign in
    // instead. It is used in narrow windows, where the account menu's avatar button is hidden.
    const accountItem = isSimulatedUser
        ? { name: "Sign in", iconType: LogIn, onClick: signIn }
        : { name: "Sign out", iconType: LogOut, onClick: () => openSignOutDialog(true) }
    return (
        <SidebarMenu
            aria-label="Application"
            collapsed={isCollapsed}
            items={[
                ...useCovenaItem(),
                {
                    name: "Extensions",
                    href: "/extensions",
                    iconType: Puzzle,
                    isCurrent: pathname.includes("/extensions"),
                    addon: <ExtensionsBadge />,
                },
                {
                    name: "Offline",
                    href: "/sync",
                    iconType: CloudDownload,
                    isCurrent: pathname.includes("/sync"),
                    addon: <SidebarBadge count={isSyncing ? 1 : 0} intent="blue-solid" />,
                },
                {
                    name: "Settings",
                    href: "/settings",
                    iconType: Settings,
                    isCurrent: pathname === "/settings",
                },
                ...(isBelowBreakpoint ? [accountItem] : []),
            ]}
        />
    )
}

/**
 * Returns an array, so that the caller can spread it into the items: empty while Covena is
 * disabled or the server status is unknown, otherwise one entry. All hooks run before the early
 * return, which keeps their order the same on every render.
 */
function useCovenaItem(): VerticalMenuItem[] {
    const [isModalOpen, openModal] = useAtom(covenaModalOpenAtom)
    const { setOpen: setDrawerOpen } = useAppSidebarContext()
    if (!useServerStatus()?.settings?.covena?.enabled) return []

    const item: VerticalMenuItem = {
        name: "Covena",
        iconType: Users,
        isCurrent: isModalOpen,
        addon: <CovenaBadge />,
        onClick: () => {
            setDrawerOpen(false)
            openModal(true)
        },
    }
    return [item]
}

/**
 * A guest that is connected to a host gets a green dot. A host gets the number of connected peers,
 * and anyone else gets zero, which hides the badge. A host with three peers sees 3; one without a
 * peer list sees nothing.
 */
function CovenaBadge() {
    const status = useCovenaStatus()
    if (status?.isConnectedToHost) {
        return (
            <span className="absolute top-0 right-1 size-2 rounded-full bg-green-500 transition-[top,right] duration-300 in-data-[collapsed=false]:top-[calc(50%-0.25rem)] in-data-[collapsed=false]:right-4.25 motion-safe:animate-notice motion-reduce:transition-none" />
        )
    }
    return <SidebarBadge count={status?.isHost ? (status.connectedPeers?.length ?? 0) : 0} intent="info-solid" />
}

/**
 * Pending updates take precedence over invalid extensions; the two are not added up. With 2
 * updates and 3 invalid extensions it shows 2, and with no updates, or before they have loaded, it
 * shows 3.
 */
function ExtensionsBadge() {
    const { data: updates } = useGetExtensionUpdateData()
    const invalidCount = useInvalidExtensionCount()
    return (
        <SidebarBadge
            count={updates?.length || invalidCount}
            intent="alert-solid"
            className="motion-safe:animate-notice"
        />
    )
}
