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

interface MainSidebarProps {
    isCollapsed: boolean
    /** The panel beside the page, whose height decides how many entries there is room for. */
    containerRef: RefObject<HTMLElement | null>
}

export function MainSidebar({ isCollapsed, containerRef }: MainSidebarProps) {
    return (
        <div className="flex flex-col gap-1">
            <SidebarLogo />
            <MainMenu isCollapsed={isCollapsed} containerRef={containerRef} />
            <SidebarNavbar
                isCollapsed={isCollapsed}
                handleExpandSidebar={() => {}}
                handleUnexpandedSidebar={() => {}}
            />
            <HistoryButtons />
            <PluginTrayManager place="sidebar" />
        </div>
    )
}

function MainMenu({ isCollapsed, containerRef }: MainSidebarProps) {
    const { unpinnedMenuItems } = useThemeSettings()
    const pages = useMainMenuItems()
    const webviews = usePluginWebviewSidebarItems()
    const refreshItem = useRefreshItem()

    const moreMenu = useRef<HTMLElement>(null)
    const [isMoreOpen, setIsMoreOpen] = useState(false)

    const isPinned = ({ id }: SidebarMenuItem) => !unpinnedMenuItems.includes(id)
    const pinnedPages = pages.filter(isPinned)
    const overflowing = useMenuOverflow({
        panel: containerRef,
        openGroup: moreMenu,
        pages: pinnedPages.map(getAddress),
        webviews: webviews.map(getAddress),
    })
    const isOverflowing = (item: SidebarMenuItem) => overflowing.has(getAddress(item))
    const isVisible = (item: SidebarMenuItem) => !isOverflowing(item)

    const moreItems = [
        ...pages.filter((page) => !isPinned(page)),
        ...webviews.filter(isOverflowing),
        ...pinnedPages.filter(isOverflowing),
    ]
    const moreGroup: VerticalMenuItem = {
        name: "More",
        iconType: ChevronRight,
        iconClass: "group-data-[state=open]/menu-parent:rotate-90",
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

    return (
        <SidebarMenu
            aria-label="Main"
            collapsed={isCollapsed}
            // The group's own icon turns instead.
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

function getAddress({ href = "" }: SidebarMenuItem): string {
    return href
}

function useRefreshItem(): VerticalMenuItem {
    const { setOpen } = useAppSidebarContext()
    const { mutate: refresh, isPending } = useRefreshAnimeCollection()
    return {
        name: "Refresh AniList",
        iconType: RefreshCw,
        onClick: () => {
            setOpen(false)
            if (!isPending) refresh()
        },
    }
}

function HistoryButtons() {
    const { back, forward } = useRouter()
    return (
        <div className="flex justify-center lg:w-12">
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
