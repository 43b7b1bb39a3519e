import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"

/**
 * Creates a file node for tests. Omit `localFile` for a file that hasn't been scanned. The node's path and the path in
 * `localFile` differ in letter case, as they can on Windows.
 */
export function file(path: string, localFile?: LocalFile): LibraryExplorerNode {
    return { ...nameAndPath(path), kind: "file", localFile: localFile && { path: path.toLowerCase(), ...localFile } }
}

export function folder(path: string, mediaIds: number[], ...children: LibraryExplorerNode[]): LibraryExplorerNode {
    return { ...nameAndPath(path), kind: "directory", mediaIds, children }
}

const nameAndPath = (path: string) => ({ path, name: path.split("/").at(-1) })

export const SAMPLE_TREE: LibraryExplorerNode = {
    ...folder(
        "/lib",
        [1, 99],
        folder(
            "/lib/Kites",
            [1],
            file("/lib/Kites/Kites 1.mkv", { mediaId: 1, locked: true }),
            file("/lib/Kites/Kites 2.mkv", { mediaId: 1 }),
            folder("/lib/Kites/Extras", [], file("/lib/Kites/Extras/Menu.mkv", { ignored: true })),
        ),
        folder("/lib/Hidden", [99], file("/lib/Hidden/Moon.mkv", { mediaId: 99, locked: true })),
        folder("/lib/Loose", [], file("/lib/Loose/Tape.mkv", {}), file("/lib/Loose/New.mkv")),
        folder("/lib/Fresh", [], file("/lib/Fresh/Newer.mkv")),
    ),
    name: "root",
}
