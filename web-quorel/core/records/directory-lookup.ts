import type { Received } from "./received"

export type ListedDirectory = Received<{ fullPath: string; folderName: string }>

/** Result of looking up a path on the server's machine. */
export type DirectoryLookup = Received<{
    exists: boolean
    basePath: string
    /** Folders to suggest if the path doesn't exist. */
    suggestions: ListedDirectory[]
    /** Subfolders of the path. */
    content: ListedDirectory[]
}>
