import { useAtom } from "jotai"
import { Ellipsis } from "lucide-react"
import type { Ref } from "react"
import { useUpdateTheme } from "@/core/api/theme"
import { useThemeSettings } from "@/core/state/theme-settings"
import { PluginMangaLibraryDropdownItems } from "@/extensions/places"
import { IconButton } from "@/ui/feedback/button"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { mangaLibraryParamsAtom } from "./manga-library-params"
import { SourceRefreshDot } from "./source-refresh-dot"

interface MangaListMenuProps {
    ref?: Ref<HTMLButtonElement>
    isRefreshing?: boolean
    /** If set, the menu contains an item for the source refresh. */
    onOpenRefresh?: () => void
}

export function MangaListMenu({ ref, isRefreshing = false, onOpenRefresh }: MangaListMenuProps) {
    const [{ unreadOnly }, setParams] = useAtom(mangaLibraryParamsAtom)
    const unreadCounts = useUnreadCountSetting()
    return (
        <DropdownMenu
            trigger={
                <IconButton
                    ref={ref}
                    data-manga-library-dropdown-menu-trigger
                    aria-label="Manga list actions"
                    intent="gray-basic"
                    size="sm"
                    className="relative"
                    icon={
                        <>
                            <Ellipsis />
                            {isRefreshing && <SourceRefreshDot />}
                        </>
                    }
                />
            }
        >
            {onOpenRefresh && (
                <DropdownMenuItem onSelect={onOpenRefresh}>
                    {isRefreshing ? "View source refresh" : "Refresh sources"}
                </DropdownMenuItem>
            )}
            <DropdownMenuItem onSelect={() => setParams((params) => ({ ...params, unreadOnly: !params.unreadOnly }))}>
                {unreadOnly ? "Show all" : "Unread chapters only"}
            </DropdownMenuItem>
            <DropdownMenuItem disabled={unreadCounts.isSaving} onSelect={unreadCounts.toggle}>
                {unreadCounts.showMangaUnreadCount ? "Hide unread counts" : "Show unread counts"}
            </DropdownMenuItem>
            <PluginMangaLibraryDropdownItems />
        </DropdownMenu>
    )
}

/**
 * Must be called outside the menu's content, which unmounts when the menu closes. Otherwise, `isSaving` would be false
 * if the menu reopens during a save.
 */
function useUnreadCountSetting() {
    const { showMangaUnreadCount } = useThemeSettings()
    const { mutate: updateTheme, isPending } = useUpdateTheme()
    return {
        showMangaUnreadCount,
        isSaving: isPending,
        toggle: () => updateTheme({ showMangaUnreadCount: !showMangaUnreadCount }),
    }
}
