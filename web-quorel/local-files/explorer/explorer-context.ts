import { createContext, useContext } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile, UpdateLocalFilesRequest } from "@/core/records/local-file"
import type { ListedMedia } from "./explorer-tree"
import type { SummaryOf } from "./files-summary"

export type ConfirmedAction = "lock" | "unlock" | "unmatch" | "ignore"

/**
 * A dialog to open, and the files to which it applies. Later changes to the search or the filter don't affect `files`.
 */
export type ExplorerDialog = { files: LibraryExplorerNode[] } & (
    | { kind: ConfirmedAction; onConfirm: () => void }
    | { kind: "metadata" }
    | { kind: "delete"; isDirectory: boolean }
)

export interface ExplorerContextValue {
    media: ListedMedia
    /** Summarizes all files under a node, for the displayed counts. */
    summarizeAll: SummaryOf
    /**
     * Summarizes the files under a node that match the filter and the search. Most actions of a row apply only to these
     * files.
     */
    summarizeMatching: SummaryOf
    /** All files of the tree. */
    fileNodes: LibraryExplorerNode[]
    /**
     * True while a request from `updateFiles` or `changeLock` is running. Most controls that change files are then
     * disabled.
     */
    isUpdating: boolean
    /** Asks for confirmation before it unmatches or ignores more than one file. */
    updateFiles: (files: LibraryExplorerNode[], action: UpdateLocalFilesRequest["action"]) => void
    isLocked: (node: LibraryExplorerNode) => boolean
    /** `files` are the node's files that match the filter and the search. */
    changeLock: (node: LibraryExplorerNode, files: LibraryExplorerNode[], action: "lock" | "unlock") => void
    /** Opens the drawer where the user matches each group of files to an anime. */
    matchFiles: (groups: LibraryExplorerNode[][]) => void
    resolveMedia: (files: LocalFile[]) => void
    openDialog: (dialog: ExplorerDialog) => void
}

export const ExplorerContext = createContext<ExplorerContextValue | undefined>(undefined)

export function useExplorer(): ExplorerContextValue {
    const explorer = useContext(ExplorerContext)
    if (!explorer) throw new Error("useExplorer must be used within the library explorer")
    return explorer
}
