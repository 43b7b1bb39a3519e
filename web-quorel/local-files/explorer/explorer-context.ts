import { createContext, useContext } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile, UpdateLocalFilesRequest } from "@/core/records/local-file"
import type { ListedMedia } from "./explorer-tree"
import type { FilesSummaries } from "./files-summary"

export type NodeDialogKind = "lock" | "unlock" | "metadata" | "delete"

/** What the rows, their menus and the actions bar share. */
export interface ExplorerContextValue {
    media: ListedMedia
    summaries: FilesSummaries
    /** All that the server has scanned. */
    localFiles: LocalFile[] | null | undefined
    /** A change of files is under way: no other begins. */
    isUpdating: boolean
    updateFiles: (paths: string[], action: UpdateLocalFilesRequest["action"]) => Promise<boolean>
    isLocked: (node: LibraryExplorerNode) => boolean
    changeLock: (node: LibraryExplorerNode, action: "lock" | "unlock") => void
    /** Each group is taken for files of one anime. */
    matchFiles: (groups: LibraryExplorerNode[][]) => void
    resolveMedia: (files: LocalFile[]) => void
    openDialog: (kind: NodeDialogKind, node: LibraryExplorerNode) => void
}

export const ExplorerContext = createContext<ExplorerContextValue | undefined>(undefined)

export function useExplorer(): ExplorerContextValue {
    const explorer = useContext(ExplorerContext)
    if (!explorer) throw new Error("Only within the library explorer")
    return explorer
}
