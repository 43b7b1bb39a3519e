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
import { getMediaIds, groupLiveFiles, isFolder, pathsOf } from "./explorer-tree"

export function LibraryExplorerNodeMenu({ node, name }: { node: LibraryExplorerNode; name: string }) {
    return (
        <>
            <ContextMenuLabel className="select-text">
                <span className="line-clamp-2">{name}</span>
            </ContextMenuLabel>
            <MediaItems node={node} />
            <SuperUpdateItem node={node} />
            {isFolder(node) ? <FolderItems folder={node} /> : <FileItems file={node} />}
            <ContextMenuSeparator />
            <MoreItems node={node} />
        </>
    )
}

function MediaItems({ node }: { node: LibraryExplorerNode }) {
    const { media, fileNodes, resolveMedia } = useExplorer()
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const mediaIds = getMediaIds(node)
    const [mediaId = 0] = mediaIds
    if (mediaIds.length !== 1) return null

    function preview() {
        if (mediaId) setPreviewModalMediaId(mediaId, "anime")
        else toast.error("No media found")
    }
    function resolve() {
        const files = fileNodes.flatMap(({ localFile }) => localFile ?? [])
        if (mediaId) resolveMedia(files.filter((file) => file.mediaId === mediaId))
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
    const { summarizeMatching } = useExplorer()
    const setSelectedPaths = useSetAtom(libraryExplorerSelectedPathsAtom)
    const setOpen = useSetAtom(superUpdateModalOpenAtom)

    function open() {
        setSelectedPaths(new Set(pathsOf(summarizeMatching(node).files)))
        setOpen(true)
    }
    return (
        <Item icon={WandSparkles} onSelect={open}>
            Super update
        </Item>
    )
}

function FolderItems({ folder }: { folder: LibraryExplorerNode }) {
    const { summarizeMatching, isUpdating, updateFiles, matchFiles } = useExplorer()
    const { files, live, unscanned, matched } = summarizeMatching(folder)
    // Leave out unscanned files, because they can't be matched yet.
    const unmatched = live - unscanned - matched

    if (live === 0) {
        return (
            files.length > 0 && (
                <Item icon={Eye} disabled={isUpdating} onSelect={() => updateFiles(files, "unignore")}>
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
                    onSelect={() => matchFiles(groupLiveFiles(folder, new Set(files)))}
                >
                    Match files
                </Item>
            )}
            {unmatched === 0 && matched > 0 && (
                <Item icon={Link2Off} disabled={isUpdating} onSelect={() => updateFiles(files, "unmatch")}>
                    Unmatch files
                </Item>
            )}
            <Item icon={EyeOff} disabled={isUpdating} onSelect={() => updateFiles(files, "ignore")}>
                Ignore files
            </Item>
        </>
    )
}

function FileItems({ file }: { file: LibraryExplorerNode }) {
    const { isUpdating, updateFiles, matchFiles, openDialog } = useExplorer()
    const { localFile } = file
    if (!localFile) return null
    const update = (action: "ignore" | "unignore" | "unmatch") => updateFiles([file], action)
    return (
        <>
            {localFile.mediaId ? (
                <>
                    <Item
                        icon={Pencil}
                        disabled={isUpdating}
                        onSelect={() => openDialog({ kind: "metadata", files: [file] })}
                    >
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
    const { summarizeMatching, openDialog } = useExplorer()
    const { mutate: openInExplorer } = useOpenInExplorer()
    const isDirectory = isFolder(node)
    const { files, live } = summarizeMatching(node)
    const canDelete = isDirectory ? live > 0 : !!node.localFile
    return (
        <ContextMenuSub triggerContent="More">
            {canDelete && (
                <Item
                    icon={Trash2}
                    className="text-red-300"
                    onSelect={() => openDialog({ kind: "delete", files, isDirectory })}
                >
                    {isDirectory ? "Delete files" : "Delete file"}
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
