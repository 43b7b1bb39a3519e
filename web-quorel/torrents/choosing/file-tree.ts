import { toComparable } from "@/core/browser/comparable-text"
import type { TorrentFilePreview } from "@/core/records/torrent"

/** A file or folder in a torrent. */
export interface FileTreeNode {
    name: string
    type: "file" | "directory"
    /** Path within the torrent. */
    path: string
    /** Only set for files. */
    filePreview?: TorrentFilePreview
    /** Only set for folders. */
    children?: FileTreeNode[]
}

const { compare } = new Intl.Collator()

export function buildFileTree(filePreviews: TorrentFilePreview[]): FileTreeNode {
    const root: FileTreeNode = { name: "root", type: "directory", path: "", children: [] }
    const sorted = filePreviews.toSorted((one, other) => compare(one.path ?? "", other.path ?? ""))
    for (const filePreview of sorted) {
        const names = filePreview.path?.split("/").filter(Boolean) ?? []
        let folder = root
        names.forEach((name, depth) => {
            const path = names.slice(0, depth + 1).join("/")
            const isFile = depth === names.length - 1
            let node = folder.children?.find((child) => child.name === name)
            if (!node) {
                node = isFile
                    ? { name, type: "file", path, filePreview }
                    : { name, type: "directory", path, children: [] }
                folder.children?.push(node)
            }
            folder = node
        })
    }
    return root
}

/** Returns all files in a folder and its subfolders, in display order. For a file, returns only that file. */
export function getFilesBelow({ filePreview, children = [] }: FileTreeNode): TorrentFilePreview[] {
    return filePreview ? [filePreview] : children.flatMap(getFilesBelow)
}

export function filterFilePreviews(filePreviews: TorrentFilePreview[], search: string): TorrentFilePreview[] {
    if (!search.trim()) return filePreviews
    const sought = toComparable(search)
    return filePreviews.filter(({ displayTitle, displayPath, path }) =>
        toComparable([displayTitle, displayPath, path].join(" ")).includes(sought),
    )
}
