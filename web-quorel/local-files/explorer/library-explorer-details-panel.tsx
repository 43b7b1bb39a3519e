import { useAtomValue } from "jotai"
import { FolderSearch } from "lucide-react"
import type { ReactNode } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { useMediaPreviewModal } from "@/entry/preview/media-preview-modal-state"
import { Badge } from "@/ui/feedback/badge"
import { countOf } from "@/ui/foundation/count-of"
import { libraryExplorerSelectedNodeAtom, listedMediaAtom } from "./explorer-state"
import { getMediaIds, getShownName, isFolder } from "./explorer-tree"
import { formatNodeSize } from "./file-size"
import { NodeIcon } from "./node-icon"

/** If a folder has more media than this, only their number is shown. */
const MAX_TITLES = 5

export function LibraryExplorerDetailsPanel() {
    const node = useAtomValue(libraryExplorerSelectedNodeAtom)
    return (
        <aside className="w-84 shrink-0 overflow-y-auto border-l p-6">
            {node ? (
                <NodeDetails node={node} />
            ) : (
                <div className="flex h-full flex-col items-center justify-center gap-3 text-center text-muted text-sm">
                    <FolderSearch aria-hidden="true" className="size-8" />
                    <p className="max-w-48">Select a file or folder to view details</p>
                </div>
            )}
        </aside>
    )
}

function NodeDetails({ node }: { node: LibraryExplorerNode }) {
    const extension = isFolder(node) ? "" : (node.name?.split(".").at(-1) ?? "").toUpperCase()
    return (
        <div className="select-text space-y-5 text-sm">
            <header className="flex items-start gap-3">
                <NodeIcon node={node} className="mt-0.5 size-5" />
                <div className="min-w-0 space-y-2">
                    <h3 className="wrap-anywhere font-semibold text-base">{getShownName(node)}</h3>
                    {extension && <Badge size="sm">{extension} File</Badge>}
                </div>
            </header>
            <dl className="space-y-5">
                <Detail name="Type">{isFolder(node) ? "Folder" : "File"}</Detail>
                <Detail name="Path">
                    <span className="wrap-anywhere select-all">{node.path}</span>
                </Detail>
                {!!node.size && <Detail name="Size">{formatNodeSize(node.size)}</Detail>}
                {isFolder(node) && !!node.mediaIds?.length && <AssociatedMedia mediaIds={node.mediaIds} />}
                {node.localFile && <LibraryFile file={node.localFile} />}
                {isFolder(node) && <Detail name="Contents">{countContents(node.children ?? [])}</Detail>}
            </dl>
            <OnlyMedia node={node} />
        </div>
    )
}

function Detail({ name, children }: { name: string; children: ReactNode }) {
    return (
        <div className="min-w-0 space-y-1">
            <dt className="font-semibold text-muted text-xs">{name}</dt>
            <dd className="text-muted-highlight tabular-nums">{children}</dd>
        </div>
    )
}

function AssociatedMedia({ mediaIds }: { mediaIds: number[] }) {
    const media = useAtomValue(listedMediaAtom)
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const shownIds = mediaIds.length > 1 && mediaIds.length <= MAX_TITLES ? mediaIds : []
    return (
        <Detail name="Associated Media">
            {mediaIds.length} anime series
            {shownIds.map((id) => {
                const title = media.get(id)?.title?.userPreferred
                return (
                    title && (
                        <button
                            key={id}
                            type="button"
                            className="mt-1.5 block cursor-pointer text-left text-foreground underline-offset-4 focus-ring hover:underline"
                            onClick={() => setPreviewModalMediaId(id, "anime")}
                        >
                            {title}
                        </button>
                    )
                )
            })}
        </Detail>
    )
}

function LibraryFile({ file: { mediaId, metadata } }: { file: LocalFile }) {
    return (
        <Detail name="Library File">
            <div className="space-y-3 pt-1">
                {mediaId ? <Badge intent="success">✓ Matched</Badge> : <Badge intent="warning">Not matched</Badge>}
                <dl className="grid grid-cols-3 gap-3">
                    <Detail name="Episode">{metadata?.episode ?? "N/A"}</Detail>
                    <Detail name="AniDB Ep">{metadata?.aniDBEpisode || "N/A"}</Detail>
                    <Detail name="Type">{metadata?.type?.toUpperCase()}</Detail>
                </dl>
            </div>
        </Detail>
    )
}

function countContents(children: LibraryExplorerNode[]): string {
    const folders = children.filter(isFolder).length
    const files = children.length - folders
    return `${countOf(folders, "folder")}, ${countOf(files, "file")}`
}

function OnlyMedia({ node }: { node: LibraryExplorerNode }) {
    const media = useAtomValue(listedMediaAtom)
    const { setPreviewModalMediaId } = useMediaPreviewModal()
    const [mediaId = 0, ...others] = getMediaIds(node)
    const anime = others.length === 0 && media.get(mediaId)
    if (!anime) return null
    return (
        <div className="w-40 select-none">
            <MediaEntryCard media={anime} type="anime" onClick={() => setPreviewModalMediaId(mediaId, "anime")} />
        </div>
    )
}
