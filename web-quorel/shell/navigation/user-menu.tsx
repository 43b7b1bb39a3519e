/*
 * Renders the account area of the sidebar. With a user, it is an avatar button with a dropdown
 * menu; without one, it is a login entry, provided that a login address is configured. The
 * dropdown sets shared atoms to open the login or sign-out dialog, which are rendered elsewhere.
 */
import { useSetAtom } from "jotai"
import { LogIn, LogOut } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import type { ServerUser } from "@/core/records/server-status"
import { anilistLoginModalOpenAtom } from "@/core/state/anilist-login-modal"
import { useCurrentUser } from "@/core/state/server-status"
import { Avatar } from "@/ui/layout/avatar"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { ANILIST_LOGIN_URL } from "../anilist-authorize-url"
import { SidebarMenu } from "./sidebar-menu"
import { signOutDialogOpenAtom } from "./sign-out-dialog-open"
import { useAnimatedAvatar } from "./use-animated-avatar"

interface UserMenuProps {
    isCollapsed: boolean
    /** Whether the sidebar is wide enough to show the user's name. */
    expandedSidebar: boolean
}

/**
 * A simulated user is a user too and gets the account menu, not the login entry.
 */
export function UserMenu({ isCollapsed, ...rest }: UserMenuProps) {
    const user = useCurrentUser()
    if (user) return <AccountMenu user={user} {...rest} />
    return ANILIST_LOGIN_URL && <LoginItem isCollapsed={isCollapsed} address={ANILIST_LOGIN_URL} />
}

/**
 * Opens the login page in a tab, unlike the account menu, which opens the login dialog.
 */
function LoginItem({ isCollapsed, address }: { isCollapsed: boolean; address: string }) {
    return (
        <SidebarMenu
            aria-label="Account"
            collapsed={isCollapsed}
            items={[{ name: "Login", iconType: LogIn, onClick: () => openTab(address) }]}
        />
    )
}

/**
 * The avatar button is hidden in narrow windows, where the bottom items offer signing in or out
 * instead. A simulated user is offered the login, since there is no account to sign out of.
 */
function AccountMenu({ user, expandedSidebar }: Omit<UserMenuProps, "isCollapsed"> & { user: ServerUser }) {
    const openLogin = useSetAtom(anilistLoginModalOpenAtom)
    const openSignOutDialog = useSetAtom(signOutDialogOpenAtom)
    // The name can be missing. The button's label is trimmed for that case, so it reads "Account"
    // without a trailing space.
    const name = user.viewer?.name ?? ""
    const avatar = useAnimatedAvatar(user.viewer?.avatar)

    // The button's label already contains the name, so the avatar has an empty alternative text
    // and isn't announced as well. The visible name is left out while the sidebar is slim.
    return (
        <DropdownMenu
            side="right"
            align="end"
            trigger={
                <button
                    type="button"
                    aria-label={`Account ${name}`.trim()}
                    className="hidden w-full cursor-pointer items-center gap-3 rounded-xl p-2 transition-colors focus-ring hover:bg-subtle lg:flex"
                >
                    <Avatar size="sm" src={avatar} alt="" />
                    {expandedSidebar && (
                        <span className="truncate font-medium text-muted-highlight text-sm">{name}</span>
                    )}
                </button>
            }
        >
            {user.isSimulated ? (
                <DropdownMenuItem onClick={() => openLogin(true)}>
                    <LogIn />
                    Log in with AniList
                </DropdownMenuItem>
            ) : (
                <DropdownMenuItem onClick={() => openSignOutDialog(true)}>
                    <LogOut />
                    Sign out
                </DropdownMenuItem>
            )}
        </DropdownMenu>
    )
}
