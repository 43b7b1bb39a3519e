import { createContext, useContext } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile, UpdateLocalFilesRequest } from "@/core/records/local-file"
import type { ListedMedia } from "./explorer-tree"
import type { SummaryOf } from "./files-summary"

export type AskedAction = "lock" | "unlock" | "unmatch" | "ignore"

/** What rows, their menus and the actions bar open. It stays about the files that it was opened for. */
export type ExplorerDialog = { files: LibraryExplorerNode[] } & (
    | { kind: AskedAction; onConfirm: () => void }
    | { kind: "metadata" }
    | { kind: "delete"; isDirectory: boolean }
)

/** What the rows, their menus and the actions bar share. */
export interface ExplorerContextValue {
    media: ListedMedia
    /** All files under a node, for the counts that one sees. */
    allFilesOf: SummaryOf
    /** What a row means and offers: the files under it that filter and search let through. */
    foundFilesOf: SummaryOf
    /** The files of the whole tree. */
    fileNodes: LibraryExplorerNode[]
    /** A change of files is under way: no other begins. */
    isUpdating: boolean
    /** Asks first before several lose their matches. */
    updateFiles: (files: LibraryExplorerNode[], action: UpdateLocalFilesRequest["action"]) => void
    isLocked: (node: LibraryExplorerNode) => boolean
    /** The files are those that the row means. */
    changeLock: (node: LibraryExplorerNode, files: LibraryExplorerNode[], action: "lock" | "unlock") => void
    /** Each group is taken for files of one anime. */
    matchFiles: (groups: LibraryExplorerNode[][]) => void
    resolveMedia: (files: LocalFile[]) => void
    openDialog: (dialog: ExplorerDialog) => void
}

export const ExplorerContext = createContext<ExplorerContextValue | undefined>(undefined)

export function useExplorer(): ExplorerContextValue {
    const explorer = useContext(ExplorerContext)
    if (!explorer) throw new Error("Only within the library explorer")
    return explorer
}
