import { useAtom, useSetAtom } from "jotai"
import { ScopeProvider } from "jotai-scope"
import { type ReactNode, useCallback, useMemo } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import type { UnmatchedGroup } from "@/core/records/library-collection"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"
import { unknownMediaManagerOpenAtom, unmatchedFileManagerOpenAtom } from "../matching/manager-state"
import { libraryExplorerMatchTargetsAtom } from "./explorer-state"
import { UnknownMediaManager, UnmatchedFileManager } from "./places"

const DRAWER_ATOMS = [unmatchedFileManagerOpenAtom, unknownMediaManagerOpenAtom]

/**
 * Separates the explorer's matching drawers from those of the home page, which could otherwise open at the same time.
 */
export function ExplorerMatchScope({ children }: { children: ReactNode }) {
    return <ScopeProvider atoms={DRAWER_ATOMS}>{children}</ScopeProvider>
}

export function useMatchDrawers() {
    const setTargets = useSetAtom(libraryExplorerMatchTargetsAtom)
    const setUnmatchedOpen = useSetAtom(unmatchedFileManagerOpenAtom)
    const setUnknownOpen = useSetAtom(unknownMediaManagerOpenAtom)

    const matchFiles = useCallback(
        (groups: LibraryExplorerNode[][]) => {
            setTargets(groups.map((files) => files.flatMap(({ localFile }) => localFile ?? [])))
            setUnmatchedOpen(true)
        },
        [setTargets, setUnmatchedOpen],
    )
    const resolveMedia = useCallback(
        (files: LocalFile[]) => {
            setTargets([files])
            setUnknownOpen(true)
        },
        [setTargets, setUnknownOpen],
    )
    return { matchFiles, resolveMedia }
}

export function ExplorerMatchDrawers({ fileNodes }: { fileNodes: LibraryExplorerNode[] }) {
    const [targets, setTargets] = useAtom(libraryExplorerMatchTargetsAtom)
    const setUnknownOpen = useSetAtom(unknownMediaManagerOpenAtom)
    const unmatchedGroups = useMemo(() => getUnmatchedGroups(targets, fileNodes), [targets, fileNodes])
    // Memoize this array, because each new array makes the drawer render twice.
    const unknownGroups = useMemo(
        () => targets.map((localFiles) => ({ mediaId: localFiles[0]?.mediaId ?? 0, localFiles })),
        [targets],
    )

    function finishResolving() {
        setUnknownOpen(false)
        setTargets([])
    }

    return (
        <>
            <UnmatchedFileManager unmatchedGroups={unmatchedGroups} />
            <UnknownMediaManager unknownGroups={unknownGroups} onActionComplete={finishResolving} />
        </>
    )
}

/**
 * Returns the files that the user can match with anime, in groups. Leaves out files that are already matched, and files
 * that have been deleted or ignored since the drawer opened.
 */
function getUnmatchedGroups(targets: LocalFile[][], fileNodes: LibraryExplorerNode[]): UnmatchedGroup[] {
    if (targets.length === 0) return []
    // Use the path in `localFile`, because the node's own path may have a different letter case.
    const current = new Map(fileNodes.map(({ localFile }) => [localFile?.path, localFile]))
    return targets
        .map((files) =>
            files.filter(({ path, ignored }) => {
                const file = current.get(path)
                return file && !file.mediaId && file.ignored === ignored
            }),
        )
        .filter((files) => files.length > 0)
        .map((localFiles) => ({ dir: pathUtils.dirname(localFiles[0]?.path), localFiles }))
}
