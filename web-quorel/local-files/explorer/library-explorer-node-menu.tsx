import { useSetAtom } from "jotai"
import {
    Eye,
    EyeOff,
    FileSearch,
    FolderOpen,
    Link2Off,
    type LucideIcon,
    Pencil,
    Search,
    Trash2,
    WandSparkles,
} from "lucide-react"
import type { ReactNode } from "react"
import { useOpenInExplorer } from "@/core/api/explorer"
import { toast } from "@/core/browser/toast"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { ContextMenuItem, ContextMenuLabel, ContextMenuSeparator, ContextMenuSub } from "@/ui/overlays/context-menu"
import { useExplorer } from "./explorer-context"
import { libraryExplorerSelectedPathsAtom, superUpdateModalOpenAtom } from "./explorer-state"
import { collectFilePaths, collectLiveFilesByFolder, getMediaIds, isFolder } from "./explorer-tree"
import { summaryOf } from "./files-summary"

/** What can be done with a file or a folder. */
export function LibraryExplorerNodeMenu({ node, name }: { node: LibraryExplorerNode; name: string }) {
    return (
        <>
            <ContextMenuLabel className="line-clamp-2 select-text">{name}</ContextMenuLabel>
            <MediaItems node={node} />
            <SuperUpdateItem node={node} />
            {isFolder(node) ? <FolderItems folder={node} /> : <FileItems file={node} />}
            <ContextMenuSeparator />
            <MoreItems node={node} />
        </>
    )
}

function MediaItems({ node }: { node: LibraryExplorerNode }) {
    const { media, localFiles, resolveMedia } = useExplorer()
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const mediaIds = getMediaIds(node)
    const [mediaId = 0] = mediaIds
    if (mediaIds.length !== 1) return null

    function preview() {
        if (mediaId) setPreviewModalMediaId(mediaId, "anime")
        else toast.error("No media found")
    }
    function resolve() {
        if (mediaId && localFiles) resolveMedia(localFiles.filter((file) => file.mediaId === mediaId))
        else toast.error("No media found")
    }
    return (
        <>
            <Item icon={Eye} onSelect={preview}>
                Preview anime
            </Item>
            {!media.has(mediaId) && (
                <Item icon={Search} onSelect={resolve}>
                    Resolve unknown media
                </Item>
            )}
        </>
    )
}

function SuperUpdateItem({ node }: { node: LibraryExplorerNode }) {
    const setSelectedPaths = useSetAtom(libraryExplorerSelectedPathsAtom)
    const setOpen = useSetAtom(superUpdateModalOpenAtom)

    function open() {
        setSelectedPaths(new Set(collectFilePaths(node)))
        setOpen(true)
    }
    return (
        <Item icon={WandSparkles} onSelect={open}>
            Super update
        </Item>
    )
}

function FolderItems({ folder }: { folder: LibraryExplorerNode }) {
    const { summaries, isUpdating, updateFiles, matchFiles } = useExplorer()
    const { all, live, unscanned, matched } = summaryOf(summaries, folder)
    // Nothing can be matched before a scan has seen it.
    const unmatched = live - unscanned - matched
    const update = (action: "ignore" | "unignore" | "unmatch") => updateFiles(collectFilePaths(folder), action)

    if (live === 0) {
        return (
            all > 0 && (
                <Item icon={Eye} disabled={isUpdating} onSelect={() => update("unignore")}>
                    Un-ignore files
                </Item>
            )
        )
    }
    return (
        <>
            {unmatched > 0 && (
                <Item
                    icon={FileSearch}
                    disabled={isUpdating}
                    onSelect={() => matchFiles(collectLiveFilesByFolder(folder))}
                >
                    Match files
                </Item>
            )}
            {unmatched === 0 && matched > 0 && (
                <Item icon={Link2Off} disabled={isUpdating} onSelect={() => update("unmatch")}>
                    Unmatch files
                </Item>
            )}
            <Item icon={EyeOff} disabled={isUpdating} onSelect={() => update("ignore")}>
                Ignore files
            </Item>
        </>
    )
}

function FileItems({ file }: { file: LibraryExplorerNode }) {
    const { isUpdating, updateFiles, matchFiles, openDialog } = useExplorer()
    const { localFile } = file
    if (!localFile) return null
    const update = (action: "ignore" | "unignore" | "unmatch") => updateFiles(collectFilePaths(file), action)
    return (
        <>
            {localFile.mediaId ? (
                <>
                    <Item icon={Pencil} disabled={isUpdating} onSelect={() => openDialog("metadata", file)}>
                        Edit metadata
                    </Item>
                    <Item icon={Link2Off} disabled={isUpdating} onSelect={() => update("unmatch")}>
                        Unmatch file
                    </Item>
                </>
            ) : (
                <Item icon={FileSearch} disabled={isUpdating} onSelect={() => matchFiles([[file]])}>
                    Match file
                </Item>
            )}
            {localFile.ignored ? (
                <Item icon={Eye} disabled={isUpdating} onSelect={() => update("unignore")}>
                    Un-ignore file
                </Item>
            ) : (
                <Item icon={EyeOff} disabled={isUpdating} onSelect={() => update("ignore")}>
                    Ignore file
                </Item>
            )}
        </>
    )
}

function MoreItems({ node }: { node: LibraryExplorerNode }) {
    const { summaries, openDialog } = useExplorer()
    const { mutate: openInExplorer } = useOpenInExplorer()
    const canDelete = isFolder(node) ? summaryOf(summaries, node).live > 0 : !!node.localFile
    return (
        <ContextMenuSub triggerContent="More">
            {canDelete && (
                <Item icon={Trash2} className="text-red-300" onSelect={() => openDialog("delete", node)}>
                    {isFolder(node) ? "Delete files" : "Delete file"}
                </Item>
            )}
            <Item icon={FolderOpen} onSelect={() => openInExplorer({ path: node.path ?? "" })}>
                Open in explorer
            </Item>
        </ContextMenuSub>
    )
}

interface ItemProps {
    icon: LucideIcon
    disabled?: boolean
    className?: string
    onSelect: () => void
    children: ReactNode
}

function Item({ icon: Icon, children, ...item }: ItemProps) {
    return (
        <ContextMenuItem {...item}>
            <Icon aria-hidden="true" className="size-4" />
            {children}
        </ContextMenuItem>
    )
}
