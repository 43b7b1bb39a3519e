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
    type LucideIcon,
    Trash2,
    Unlink,
} from "lucide-react"
import { useOpenAnimeEntryInExplorer } from "@/core/api/anime-entries"
import { copyToClipboard } from "@/core/browser/clipboard"
import { openTab } from "@/core/browser/open-tab"
import { toast } from "@/core/browser/toast"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { entryFileDialogAtom } from "@/entry/files/entry-file-dialog-state"
import { getAnidbPage, getMyAnimeListPage } from "@/entry/media/media-web-pages"
import { entryMetadataModalOpenAtom } from "@/entry/metadata/metadata-modal-state"
import { PluginAnimePageDropdownItems } from "@/extensions/places"
import { useOpenInLibraryExplorer } from "@/local-files/library-explorer-state"
import { IconButton } from "@/ui/feedback/button"
import { DropdownMenu, DropdownMenuItem, DropdownMenuLabel, DropdownMenuSeparator } from "@/ui/overlays/dropdown-menu"
import { AnimeEntryDialogs } from "./anime-entry-dialogs"
import type { getEntryOffers } from "./entry-offers"

interface AnimeEntryDropdownMenuProps {
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
    offers: ReturnType<typeof getEntryOffers>
}

/** Everything that is done with an anime now and then. */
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
                    <Item icon={FolderOpen} name="Open directory" onSelect={() => openInExplorer({ mediaId })} />
                )}
                {offers.handlesFiles && folder && (
                    <Item
                        icon={FolderTree}
                        name="Open in Library Explorer"
                        onSelect={() => openDirInLibraryExplorer(folder)}
                    />
                )}
                {!!anidbId && (
                    <Item
                        icon={Database}
                        name="Open on AniDB"
                        endIcon={ExternalLink}
                        onSelect={() => openTab(getAnidbPage(anidbId))}
                    />
                )}
                {!!malId && (
                    <Item
                        icon={ListVideo}
                        name="Open on MAL"
                        endIcon={ExternalLink}
                        onSelect={() => openTab(getMyAnimeListPage(malId))}
                    />
                )}
                {offers.isCustomSource && <Item icon={Copy} name="Copy ID" onSelect={() => void copyId(mediaId)} />}
                <Item icon={ClipboardList} name="Metadata" onSelect={() => toggleMetadataModal((isOpen) => !isOpen)} />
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
            <Item
                icon={Download}
                name="Download some files"
                endIcon={ListChecks}
                onSelect={() => openFileDialog("download")}
            />
            <Item
                icon={Unlink}
                name="Unmatch some files"
                endIcon={ListChecks}
                className="text-orange-300 focus:text-orange-200"
                onSelect={() => openFileDialog("unmatch")}
            />
            <Item
                icon={Trash2}
                name="Delete some files"
                endIcon={ListChecks}
                className="text-red-300 focus:text-red-200"
                onSelect={() => openFileDialog("delete")}
            />
        </>
    )
}

interface ItemProps {
    icon: LucideIcon
    name: string
    /** Tells where the item leads. */
    endIcon?: LucideIcon
    className?: string
    onSelect: () => void
}

function Item({ icon: Icon, name, endIcon: EndIcon, ...rest }: ItemProps) {
    return (
        <DropdownMenuItem {...rest}>
            <Icon aria-hidden="true" /> {name}
            {EndIcon && (
                <span className="ml-auto pl-4 text-sm opacity-60">
                    <EndIcon aria-hidden="true" />
                </span>
            )}
        </DropdownMenuItem>
    )
}

async function copyId(mediaId: number): Promise<void> {
    try {
        await copyToClipboard(String(mediaId))
    } catch {
        toast.error("The ID could not be copied")
    }
}
