import type { LocalFile } from "./local-file"
import type { Received } from "./received"

export type LibraryExplorerNode = Received<{
    name: string
    /** Absolute; identifies the node. */
    path: string
    kind: "directory" | "file"
    /** Bytes. */
    size: number
    children: LibraryExplorerNode[]
    /** Absent for a file that no scan has seen. */
    localFile: LocalFile
    /** The media that a folder's files are matched to. */
    mediaIds: number[]
}>

export type LibraryExplorerFileTree = Received<{
    root: LibraryExplorerNode
    localFiles: LocalFile[]
}>
