import { useSetAtom } from "jotai"
import {
    ClipboardList,
    Copy,
    Database,
    Download,
    EllipsisVertical,
    ExternalLink,
    FolderOpen,
    FolderTree,
    ListChecks,
    ListVideo,
    Trash2,
    Unlink,
} from "lucide-react"
import { useOpenAnimeEntryInExplorer } from "@/core/api/anime-entries"
import { openTab } from "@/core/browser/open-tab"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { entryFileDialogAtom } from "@/entry/files/entry-file-dialog-state"
import { getAnidbPage, getMyAnimeListPage } from "@/entry/media/media-web-pages"
import { entryMetadataModalOpenAtom } from "@/entry/metadata/metadata-modal-state"
import { PluginAnimePageDropdownItems } from "@/extensions/places"
import { useOpenInLibraryExplorer } from "@/local-files/library-explorer-state"
import { IconButton } from "@/ui/feedback/button"
import { DropdownMenu, DropdownMenuLabel, DropdownMenuSeparator } from "@/ui/overlays/dropdown-menu"
import { AnimeEntryDialogs } from "./anime-entry-dialogs"
import { copyMediaId, EntryMenuItem } from "./entry-menu-item"
import type { getEntryActions } from "./entry-offers"

interface AnimeEntryDropdownMenuProps {
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
    offers: ReturnType<typeof getEntryActions>
}

export function AnimeEntryDropdownMenu({ entry, details, offers }: AnimeEntryDropdownMenuProps) {
    const { mutate: openInExplorer } = useOpenAnimeEntryInExplorer()
    const { openDirInLibraryExplorer } = useOpenInLibraryExplorer()
    const toggleMetadataModal = useSetAtom(entryMetadataModalOpenAtom)
    const { media, anidbId, libraryData } = entry
    const mediaId = entry.mediaId ?? 0
    const folder = libraryData?.sharedPath
    const malId = media?.idMal
    return (
        <>
            <DropdownMenu
                data-anime-entry-dropdown-menu
                align="start"
                trigger={
                    <IconButton
                        data-anime-entry-dropdown-menu-trigger
                        aria-label="More actions"
                        intent="gray-subtle"
                        size="md"
                        icon={<EllipsisVertical />}
                    />
                }
            >
                {offers.handlesFiles && (
                    <EntryMenuItem
                        icon={FolderOpen}
                        name="Open directory"
                        onSelect={() => openInExplorer({ mediaId })}
                    />
                )}
                {offers.handlesFiles && folder && (
                    <EntryMenuItem
                        icon={FolderTree}
                        name="Open in Library Explorer"
                        onSelect={() => openDirInLibraryExplorer(folder)}
                    />
                )}
                {!!anidbId && (
                    <EntryMenuItem
                        icon={Database}
                        name="Open on AniDB"
                        endIcon={ExternalLink}
                        onSelect={() => openTab(getAnidbPage(anidbId))}
                    />
                )}
                {!!malId && (
                    <EntryMenuItem
                        icon={ListVideo}
                        name="Open on MAL"
                        endIcon={ExternalLink}
                        onSelect={() => openTab(getMyAnimeListPage("anime", malId))}
                    />
                )}
                {offers.isCustomSource && (
                    <EntryMenuItem icon={Copy} name="Copy ID" onSelect={() => void copyMediaId(mediaId)} />
                )}
                <EntryMenuItem
                    icon={ClipboardList}
                    name="Metadata"
                    onSelect={() => toggleMetadataModal((isOpen) => !isOpen)}
                />
                {offers.handlesFiles && <BulkActions />}
                {media && <PluginAnimePageDropdownItems media={media} />}
            </DropdownMenu>
            <AnimeEntryDialogs entry={entry} details={details} />
        </>
    )
}

function BulkActions() {
    const openFileDialog = useSetAtom(entryFileDialogAtom)
    return (
        <>
            <DropdownMenuSeparator />
            <DropdownMenuLabel>Bulk actions</DropdownMenuLabel>
            <EntryMenuItem
                icon={Download}
                name="Download some files"
                endIcon={ListChecks}
                onSelect={() => openFileDialog("download")}
            />
            <EntryMenuItem
                icon={Unlink}
                name="Unmatch some files"
                endIcon={ListChecks}
                className="text-orange-300 focus:text-orange-200"
                onSelect={() => openFileDialog("unmatch")}
            />
            <EntryMenuItem
                icon={Trash2}
                name="Delete some files"
                endIcon={ListChecks}
                className="text-red-300 focus:text-red-200"
                onSelect={() => openFileDialog("delete")}
            />
        </>
    )
}
