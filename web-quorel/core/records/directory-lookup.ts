import type { Received } from "./received"

export type ListedDirectory = Received<{ fullPath: string; folderName: string }>

/** What the server finds on its machine at a path that the user types. */
export type DirectoryLookup = Received<{
    exists: boolean
    basePath: string
    /** Folders that the path may be meant to become, while it doesn't exist. */
    suggestions: ListedDirectory[]
    /** The folders in it. */
    content: ListedDirectory[]
}>
