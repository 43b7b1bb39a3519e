/*
 * Picks a node's icon and tint by a chain of checks, from the library root through folders to
 * files, where the first match wins. Icons are hidden from screen readers.
 */
import { File, FileQuestion, FileVideo, Folder, FolderOpen, Library } from "lucide-react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { EpisodeType } from "@/core/records/local-file"
import { cn } from "@/ui/foundation/class-names"
import { isFolder } from "./explorer-tree"

/**
 * The Record type makes the compiler demand a tint for each episode type.
 */
const TINTS: Record<EpisodeType, string> = {
    main: "text-blue-400",
    special: "text-orange-400",
    nc: "text-purple-400",
}

export interface NodeIconProps {
    node: LibraryExplorerNode
    isRoot?: boolean
    isOpen?: boolean
    className?: string
}

export function NodeIcon({ node, isRoot = false, isOpen = false, className }: NodeIconProps) {
    const look = cn("size-4.5 shrink-0", className)
    // Must come before the folder check, because the root is a directory too.
    if (isRoot) return <Library aria-hidden="true" className={cn(look, "text-brand")} />
    if (isFolder(node)) {
        const Icon = isOpen ? FolderOpen : Folder
        // Folders with at least one media id are brighter than those with none.
        return <Icon aria-hidden="true" className={cn(look, node.mediaIds?.length ? "text-gray-200" : "text-muted")} />
    }
    const { localFile } = node
    if (!localFile) return <FileQuestion aria-hidden="true" className={cn(look, "text-muted")} />
    const type = localFile.metadata?.type
    // Scanned, but without an episode type, so there is no tint to look up.
    if (!type) return <File aria-hidden="true" className={cn(look, "text-gray-300")} />
    return <FileVideo aria-hidden="true" className={cn(look, TINTS[type])} />
}
