import { FolderTree, ListPlus, ScanEye } from "lucide-react"
import { useEffect, useRef } from "react"
import type { EntryLibraryData } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import { useHasStreamingEnabled } from "@/core/state/server-status"
import { TovContextMenu } from "@/entry/media/tov-context-menu"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { PluginMediaCardContextMenuItems } from "@/extensions/places"
import { useOpenInLibraryExplorer } from "@/local-files/library-explorer-state"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { languageOf } from "@/ui/media/media-text"
import { ContextMenuGroup, ContextMenuItem, ContextMenuLabel, ContextMenuTrigger } from "@/ui/overlays/context-menu"

interface MenuItemsProps {
    media: AnimeMedia
    type: EntryType
    isOffline: boolean
    listData?: EntryListData | null
    libraryData?: EntryLibraryData
    covenaLibraryData?: EntryLibraryData | null
}

export interface MediaEntryCardMenuProps extends MenuItemsProps {
    /** Another one opens the menu anew. */
    point: Pick<MouseEventInit, "clientX" | "clientY">
}

/** Opens where it was asked for on its card. */
export function MediaEntryCardMenu({ point, ...items }: MediaEntryCardMenuProps) {
    const trigger = useRef<HTMLSpanElement>(null)
    useEffect(() => {
        // The library's menu has no other way to be told its place.
        const press = new window.MouseEvent("contextmenu", { ...point, bubbles: true, cancelable: true })
        trigger.current?.dispatchEvent(press)
    }, [point])
    return (
        <TovContextMenu content={<MenuItems {...items} />}>
            <ContextMenuTrigger ref={trigger} hidden data-media-entry-card-menu-trigger />
        </TovContextMenu>
    )
}

function MenuItems({ media, type, isOffline, listData, libraryData, covenaLibraryData }: MenuItemsProps) {
    const { hasStreamingEnabled } = useHasStreamingEnabled()
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const { selectMediaAndOpenEditor } = usePlaylistEditorManager()
    const { openDirInLibraryExplorer } = useOpenInLibraryExplorer()

    const mediaId = media.id ?? 0
    const title = media.title?.userPreferred
    const isPlayable = !!libraryData || !!covenaLibraryData || (!!listData && hasStreamingEnabled)
    return (
        <ContextMenuGroup>
            <ContextMenuLabel lang={languageOf(title)} className="truncate">
                {title}
            </ContextMenuLabel>
            {!isOffline && (
                <ContextMenuItem onSelect={() => setPreviewModalMediaId(mediaId, type)}>
                    <ScanEye aria-hidden="true" /> Preview
                </ContextMenuItem>
            )}
            {type === "anime" && isPlayable && (
                <ContextMenuItem onSelect={() => selectMediaAndOpenEditor(mediaId)}>
                    <ListPlus aria-hidden="true" /> Add to Playlist
                </ContextMenuItem>
            )}
            {type === "anime" && libraryData && (
                <ContextMenuItem
                    onSelect={() => libraryData.sharedPath && openDirInLibraryExplorer(libraryData.sharedPath)}
                >
                    <FolderTree aria-hidden="true" /> Open in Library Explorer
                </ContextMenuItem>
            )}
            <PluginMediaCardContextMenuItems for={type} media={media} />
        </ContextMenuGroup>
    )
}
