import { FolderTree, ListPlus, ScanEye } from "lucide-react"
import type { EntryLibraryData } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import { useHasStreamingEnabled } from "@/core/state/server-status"
import { CardMenu } from "@/entry/cards/card-menu"
import type { CardMenuPoint } from "@/entry/cards/use-card-menu"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { PluginMediaCardContextMenuItems } from "@/extensions/places"
import { useOpenInLibraryExplorer } from "@/local-files/library-explorer-state"
import { usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { languageOf } from "@/ui/media/media-text"
import { ContextMenuGroup, ContextMenuItem, ContextMenuLabel } from "@/ui/overlays/context-menu"

interface MenuItemsProps {
    media: AnimeMedia
    type: EntryType
    isOffline: boolean
    listData?: EntryListData | null
    libraryData?: EntryLibraryData
    covenaLibraryData?: EntryLibraryData | null
}

export interface MediaEntryCardMenuProps extends MenuItemsProps {
    point: CardMenuPoint
}

export function MediaEntryCardMenu({ point, ...items }: MediaEntryCardMenuProps) {
    return (
        <CardMenu point={point} data-media-entry-card-menu-trigger>
            <MenuItems {...items} />
        </CardMenu>
    )
}

function MenuItems({ media, type, isOffline, listData, libraryData, covenaLibraryData }: MenuItemsProps) {
    const { hasStreamingEnabled } = useHasStreamingEnabled()
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const { selectMediaAndOpenEditor } = usePlaylistEditorManager()
    const { openDirInLibraryExplorer } = useOpenInLibraryExplorer()

    const mediaId = media.id ?? 0
    const title = media.title?.userPreferred
    const isLibraryThere = type === "anime" && !isOffline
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
            {isLibraryThere && isPlayable && (
                <ContextMenuItem onSelect={() => selectMediaAndOpenEditor(mediaId)}>
                    <ListPlus aria-hidden="true" /> Add to Playlist
                </ContextMenuItem>
            )}
            {isLibraryThere && libraryData && (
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
