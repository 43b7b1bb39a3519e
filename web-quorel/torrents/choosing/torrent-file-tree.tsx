import { Search } from "lucide-react"
import { type ReactNode, useMemo, useState } from "react"
import type { TorrentFilePreview } from "@/core/records/torrent"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { TextInput } from "@/ui/fields/text-input"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { buildFileTree, type FileTreeNode, filterFilePreviews } from "./file-tree"
import { FileTreeFolder } from "./file-tree-folder"

const SEARCH_DELAY = 300

interface TorrentFileTreeProps {
    filePreviews: TorrentFilePreview[] | null | undefined
    /**
     * Renders the part of a row that selects the file or folder. If it returns null for a folder, the folder can only
     * be opened and closed.
     */
    renderChoice: (node: FileTreeNode) => ReactNode
}

/** A torrent's files grouped by folder, with a search field. */
export function TorrentFileTree({ filePreviews, renderChoice }: TorrentFileTreeProps) {
    const [search, setSearch] = useState("")
    const effectiveSearch = useDebounce(search, SEARCH_DELAY)
    const nodes = useMemo(
        () => buildFileTree(filterFilePreviews(filePreviews ?? [], effectiveSearch)).children ?? [],
        [filePreviews, effectiveSearch],
    )

    if (!filePreviews?.length) return null
    return (
        <div className="space-y-3">
            <TextInput
                aria-label="Search files"
                placeholder="Search files..."
                leftIcon={<Search />}
                value={search}
                onValueChange={setSearch}
            />
            <FileTreeNodes nodes={nodes} depth={0} renderChoice={renderChoice} />
            {nodes.length === 0 && effectiveSearch.trim() && (
                <EmptyNote className="wrap-anywhere">No files found matching "{effectiveSearch}"</EmptyNote>
            )}
        </div>
    )
}

interface FileTreeNodesProps extends Pick<TorrentFileTreeProps, "renderChoice"> {
    nodes: FileTreeNode[]
    depth: number
}

function FileTreeNodes({ nodes, depth, renderChoice }: FileTreeNodesProps) {
    return (
        <ul className="space-y-0.5">
            {nodes.map((node) => (
                <li key={node.path}>
                    {node.children ? (
                        <FileTreeFolder name={node.name} isOpenAtFirst={depth < 2} choice={renderChoice(node)}>
                            <FileTreeNodes nodes={node.children} depth={depth + 1} renderChoice={renderChoice} />
                        </FileTreeFolder>
                    ) : (
                        renderChoice(node)
                    )}
                </li>
            ))}
        </ul>
    )
}
