import { createContext, useContext } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile, UpdateLocalFilesRequest } from "@/core/records/local-file"
import type { ListedMedia } from "./explorer-tree"
import type { SummaryOf } from "./files-summary"

export type ConfirmedAction = "lock" | "unlock" | "unmatch" | "ignore"

/** A dialog that a row, its menu or the actions bar opens. Its files don't change while it's open. */
export type ExplorerDialog = { files: LibraryExplorerNode[] } & (
    | { kind: ConfirmedAction; onConfirm: () => void }
    | { kind: "metadata" }
    | { kind: "delete"; isDirectory: boolean }
)

/** State and functions that the rows, their menus and the actions bar share. */
export interface ExplorerContextValue {
    media: ListedMedia
    /** Summarizes all files under a node, for the displayed counts. */
    summarizeAll: SummaryOf
    /** Summarizes the files under a node that match the filter and the search. A row's actions apply to these files. */
    summarizeMatching: SummaryOf
    /** All files of the tree. */
    fileNodes: LibraryExplorerNode[]
    /** Whether files are being updated. Most controls that change files are disabled during that time. */
    isUpdating: boolean
    /** Asks for confirmation before several files lose their matches. */
    updateFiles: (files: LibraryExplorerNode[], action: UpdateLocalFilesRequest["action"]) => void
    isLocked: (node: LibraryExplorerNode) => boolean
    /** `files` are the node's files that match the filter and the search. */
    changeLock: (node: LibraryExplorerNode, files: LibraryExplorerNode[], action: "lock" | "unlock") => void
    /** Opens the drawer where the user matches each group to one anime. */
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
