/*
 * Renders the main part of the online sidebar: logo, menu, navbar, history buttons and plugin
 * trays. The menu merges the built-in pages with plugin webviews and divides them between the
 * visible list and a "More" group. Two things decide the division: the pages the user has
 * unpinned, and the entries that `useMenuOverflow` reports as overflowing. Items and that hook are
 * matched by address, and the scrollable panel's ref is handed down from `MainSidebar` for it.
 */
import { ArrowLeft, ArrowRight, ChevronRight, RefreshCw } from "lucide-react"
import { type RefObject, useRef, useState } from "react"
import { useRefreshAnimeCollection } from "@/core/api/anilist"
import { useRouter } from "@/core/navigation/router"
import { useThemeSettings } from "@/core/state/theme-settings"
import { IconButton } from "@/ui/feedback/button"
import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"
import type { VerticalMenuItem } from "@/ui/navigation/vertical-menu"
import { HoverCard } from "@/ui/overlays/hover-card"
import { PluginTrayManager } from "../places"
import { type SidebarMenuItem, useMainMenuItems } from "./main-menu-items"
import { SidebarLogo } from "./sidebar-logo"
import { SidebarMenu } from "./sidebar-menu"
import { SidebarNavbar } from "./sidebar-navbar"
import { useMenuOverflow } from "./use-menu-overflow"
import { usePluginWebviewSidebarItems } from "./use-plugin-webview-sidebar-items"

export function MainSidebar({ isCollapsed }: { isCollapsed: boolean }) {
    // Created here because the scrolling element belongs to this component, while the hook that
    // needs it runs in `MainMenu`. During the first render `current` is still null.
    const panel = useRef<HTMLDivElement>(null)
    return (
        <div
            ref={panel}
            // In wide windows, only this part of the sidebar scrolls, so the entries below it stay visible. Badges and
            // focus rings extend into its padding.
            className="lg:-mx-4 lg:min-h-0 lg:flex-1 lg:scroll-py-1 lg:overflow-y-auto lg:px-4 lg:pb-1 lg:[scrollbar-width:none]"
        >
            <div className="flex flex-col gap-1">
                <SidebarLogo />
                <MainMenu isCollapsed={isCollapsed} panel={panel} />
                <SidebarNavbar
                    isCollapsed={isCollapsed}
                    handleExpandSidebar={() => {}}
                    handleUnexpandedSidebar={() => {}}
                />
                <HistoryButtons />
                <PluginTrayManager place="sidebar" />
            </div>
        </div>
    )
}

interface MainMenuProps {
    isCollapsed: boolean
    /** The scrollable part of the sidebar. Its height limits the number of visible entries. */
    panel: RefObject<HTMLElement | null>
}

function MainMenu({ isCollapsed, panel }: MainMenuProps) {
    const { unpinnedMenuItems } = useThemeSettings()
    const pages = useMainMenuItems()
    const webviews = usePluginWebviewSidebarItems()
    const refreshItem = useRefreshItem()

    const moreMenu = useRef<HTMLElement>(null)
    // The open state is kept here because `moreGroup` is a new object on each render and can't
    // hold it.
    const [isMoreOpen, setIsMoreOpen] = useState(false)

    const isPinned = ({ id }: SidebarMenuItem) => !unpinnedMenuItems.includes(id)
    // Unpinned pages are taken out before the overflow is determined. They go into "More" however
    // much room there is, so they must not count as candidates for the visible list.
    const pinnedPages = pages.filter(isPinned)
    const overflowing = useMenuOverflow({
        panel,
        openGroup: moreMenu,
        pages: pinnedPages.map(getAddress),
        webviews: webviews.map(getAddress),
    })
    const isOverflowing = (item: SidebarMenuItem) => overflowing.has(getAddress(item))
    const isVisible = (item: SidebarMenuItem) => !isOverflowing(item)

    // Together with the two `isVisible` filters below, this places each page and webview in
    // exactly one list. Webviews have no pinned check, so just overflow moves them here. Example:
    // with "Schedule" unpinned and "Search" and one webview overflowing, the group holds Schedule,
    // the webview and Search, in that order.
    const moreItems = [
        ...pages.filter((page) => !isPinned(page)),
        ...webviews.filter(isOverflowing),
        ...pinnedPages.filter(isOverflowing),
    ]
    const moreGroup: VerticalMenuItem = {
        name: "More",
        iconType: ChevronRight,
        // The "!" overrides the slight rotation that menu icons have on hover.
        iconClass: "group-data-[state=open]/menu-parent:rotate-90!",
        subContent: (
            <SidebarMenu
                ref={moreMenu}
                aria-label="More pages"
                collapsed={isCollapsed}
                items={moreItems}
                className="border-b py-1"
            />
        ),
        subContentOpen: isMoreOpen,
        onSubContentOpenChange: setIsMoreOpen,
    }

    // "More" appears just when it has something to show. The refresh entry is never passed to the
    // overflow hook, so it stays in the main list at the end.
    return (
        <SidebarMenu
            aria-label="Main"
            collapsed={isCollapsed}
            // Hide the default chevron, because the group's own icon rotates instead.
            itemChevronClass="hidden"
            subContentClass="border-0 py-0"
            items={[
                ...pinnedPages.filter(isVisible),
                ...webviews.filter(isVisible),
                ...(moreItems.length > 0 ? [moreGroup] : []),
                refreshItem,
            ]}
        />
    )
}

/**
 * Serves as an entry's key in the overflow set, so addresses must differ: two entries with the
 * same one would move into "More" together. Webview addresses differ by their query, as in
 * "/webview?id=b".
 */
function getAddress({ href = "" }: SidebarMenuItem): string {
    return href
}

/**
 * Has no address, since it runs an action instead of opening a page.
 */
function useRefreshItem(): VerticalMenuItem {
    const { setOpen } = useAppSidebarContext()
    const { mutate: refresh, isPending } = useRefreshAnimeCollection()
    return {
        name: "Refresh AniList",
        iconType: RefreshCw,
        // The sidebar's open state is reset even if a refresh is already running; the check then
        // merely prevents a second request.
        onClick: () => {
            setOpen(false)
            if (!isPending) refresh()
        },
    }
}

/**
 * "Forward" sits in the hover card that "Back" triggers, so one button's width is enough for both
 * in the narrow sidebar.
 */
function HistoryButtons() {
    const { back, forward } = useRouter()
    return (
        <div className="ml-1.5 flex lg:ml-0 lg:w-12 lg:justify-center">
            <HoverCard
                side="right"
                sideOffset={-8}
                className="w-auto border-0 bg-transparent bg-none p-0 shadow-none"
                trigger={
                    <IconButton
                        rounded
                        size="sm"
                        intent="gray-basic"
                        aria-label="Back"
                        icon={<ArrowLeft />}
                        onClick={back}
                    />
                }
            >
                <IconButton
                    rounded
                    size="sm"
                    intent="gray-subtle"
                    aria-label="Forward"
                    className="opacity-50 hover:opacity-100"
                    icon={<ArrowRight />}
                    onClick={forward}
                />
            </HoverCard>
        </div>
    )
}
