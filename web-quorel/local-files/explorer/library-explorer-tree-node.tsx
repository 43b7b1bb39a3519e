import { ChevronRight } from "lucide-react"
import { memo } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { Badge } from "@/ui/feedback/badge"
import { Checkbox, type CheckedState } from "@/ui/fields/checkbox"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"
import { ContextMenu, ContextMenuContent, ContextMenuTrigger } from "@/ui/overlays/context-menu"
import { useExplorer } from "./explorer-context"
import { getShownName, isFolder } from "./explorer-tree"
import { LibraryExplorerNodeMenu } from "./library-explorer-node-menu"
import { NodeIcon } from "./node-icon"
import { NodeState } from "./node-state"

const INDENT = 20

export interface LibraryExplorerTreeNodeProps {
    node: LibraryExplorerNode
    level: number
    isExpanded: boolean
    isSelected: boolean
    /** Whether the node is the selected file's folder or is inside it. */
    isNearSelected: boolean
    /** Whether the node's files are selected. Undefined outside selection mode. */
    ticked?: CheckedState
    onTick: (node: LibraryExplorerNode, isTicked: boolean) => void
    onSelect: (node: LibraryExplorerNode) => void
}

export const LibraryExplorerTreeNode = memo(function LibraryExplorerTreeNode({
    node,
    level,
    isExpanded,
    isSelected,
    isNearSelected,
    ticked,
    onTick,
    onSelect,
}: LibraryExplorerTreeNodeProps) {
    const hasChildren = isFolder(node) && !!node.children?.length
    const name = getShownName(node)
    return (
        <ContextMenu>
            <ContextMenuTrigger
                data-library-explorer-row={node.path}
                className={cn(
                    "relative flex h-9 items-center gap-2.5 rounded-lg pr-1.5 text-sm hover:bg-subtle data-[state=open]:bg-subtle-highlight",
                    isNearSelected && "bg-white/3",
                    isSelected && "bg-subtle-highlight hover:bg-subtle-highlight",
                )}
                style={{ paddingLeft: 8 + level * INDENT }}
            >
                <button
                    type="button"
                    aria-label={name}
                    aria-expanded={hasChildren ? isExpanded : undefined}
                    aria-current={isSelected || undefined}
                    onClick={() => onSelect(node)}
                    className="absolute inset-0 cursor-pointer rounded-[inherit] focus-ring"
                />
                <ChevronRight
                    aria-hidden="true"
                    className={cn(
                        "pointer-events-none size-4 shrink-0 text-muted transition-transform duration-150 ease-quick",
                        isExpanded && "rotate-90",
                        !hasChildren && "invisible",
                    )}
                />
                {ticked !== undefined && (isFolder(node) || node.localFile) && (
                    <span className="relative z-1 w-5 shrink-0">
                        <Checkbox
                            aria-label={`Select ${name}`}
                            value={ticked}
                            onValueChange={(isTicked) => onTick(node, isTicked === true)}
                        />
                    </span>
                )}
                <NodeIcon node={node} isRoot={level === 0} isOpen={isExpanded} className="pointer-events-none" />
                <NodeMedia node={node} />
                <span className={cn("pointer-events-none min-w-0 truncate", getNameLook(node))}>{name}</span>
                <NodeState node={node} />
            </ContextMenuTrigger>
            <ContextMenuContent className="max-w-80">
                <LibraryExplorerNodeMenu node={node} name={name} />
            </ContextMenuContent>
        </ContextMenu>
    )
})

function getNameLook(node: LibraryExplorerNode): string {
    if (isFolder(node)) return "font-medium text-gray-100"
    const { localFile } = node
    if (!localFile) return "text-red-300"
    if (localFile.ignored) return "text-muted italic"
    return localFile.mediaId ? "text-gray-200" : "text-orange-300"
}

/** Shows the cover of a folder's anime, or the number of anime if there are several. */
function NodeMedia({ node }: { node: LibraryExplorerNode }) {
    const { media } = useExplorer()
    if (!isFolder(node) || !node.mediaIds?.length) return null
    const [mediaId = 0, ...others] = node.mediaIds
    if (others.length > 0) {
        return (
            <Badge size="sm" className="pointer-events-none">
                {node.mediaIds.length}
            </Badge>
        )
    }
    const anime = media.get(mediaId)
    if (!anime) return null
    return (
        <span className="picture-edge pointer-events-none relative h-7 w-5.25 shrink-0 overflow-hidden rounded-xs">
            <TovImage
                src={anime.coverImage?.medium ?? ""}
                alt={anime.title?.userPreferred ?? ""}
                fill
                className="object-cover"
            />
        </span>
    )
}
