import type { LocalFile } from "./local-file"
import type { Received } from "./received"

export type LibraryExplorerNode = Received<{
    name: string
    /** Absolute path. Identifies the node. */
    path: string
    kind: "directory" | "file"
    /** Bytes. */
    size: number
    children: LibraryExplorerNode[]
    /** Absent for folders, and for files that haven't been scanned. */
    localFile: LocalFile
    /** IDs of the anime that the folder's files are matched to. */
    mediaIds: number[]
}>

export type LibraryExplorerFileTree = Received<{
    root: LibraryExplorerNode
    localFiles: LocalFile[]
}>
