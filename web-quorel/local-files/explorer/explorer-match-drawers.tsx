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

/** Gives the explorer's matching drawers their own state. Otherwise the home page's drawers could open with them. */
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
    // Memoize the list, because the drawer renders twice whenever it receives a new list.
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
 * Returns the groups to match, without files that were deleted, matched, ignored or un-ignored after the drawer was
 * opened.
 */
function getUnmatchedGroups(targets: LocalFile[][], fileNodes: LibraryExplorerNode[]): UnmatchedGroup[] {
    if (targets.length === 0) return []
    // Compare the scanned files' paths instead of the nodes' paths, whose letter case may differ.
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
