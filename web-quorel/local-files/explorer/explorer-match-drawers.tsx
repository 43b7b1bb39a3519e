import { useAtom, useSetAtom } from "jotai"
import { ScopeProvider } from "jotai-scope"
import { type ReactNode, useCallback, useMemo } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"
import { unknownMediaManagerOpenAtom, unmatchedFileManagerOpenAtom } from "../matching/manager-state"
import { libraryExplorerMatchTargetsAtom } from "./explorer-state"
import { UnknownMediaManager, UnmatchedFileManager } from "./places"

const DRAWER_ATOMS = [unmatchedFileManagerOpenAtom, unknownMediaManagerOpenAtom]

/** The explorer's matching drawers open apart from those of the page beneath. */
export function ExplorerMatchScope({ children }: { children: ReactNode }) {
    return <ScopeProvider atoms={DRAWER_ATOMS}>{children}</ScopeProvider>
}

export function useMatchDrawers() {
    const setTargets = useSetAtom(libraryExplorerMatchTargetsAtom)
    const setUnmatchedOpen = useSetAtom(unmatchedFileManagerOpenAtom)
    const setUnknownOpen = useSetAtom(unknownMediaManagerOpenAtom)

    const matchFiles = useCallback(
        (files: LibraryExplorerNode[]) => {
            setTargets(files.flatMap(({ localFile }) => (localFile && !localFile.mediaId ? localFile : [])))
            setUnmatchedOpen(true)
        },
        [setTargets, setUnmatchedOpen],
    )
    const resolveMedia = useCallback(
        (files: LocalFile[]) => {
            setTargets(files)
            setUnknownOpen(true)
        },
        [setTargets, setUnknownOpen],
    )
    return { matchFiles, resolveMedia }
}

export function ExplorerMatchDrawers() {
    const [localFiles, setTargets] = useAtom(libraryExplorerMatchTargetsAtom)
    const setUnknownOpen = useSetAtom(unknownMediaManagerOpenAtom)
    // The drawers start anew with another list.
    const groups = useMemo(() => {
        const [first] = localFiles
        return {
            unmatched: [{ dir: first ? pathUtils.dirname(first.path) : "", localFiles }],
            unknown: [{ mediaId: first?.mediaId ?? 0, localFiles }],
        }
    }, [localFiles])

    function finishResolving() {
        setUnknownOpen(false)
        setTargets([])
    }

    return (
        <>
            <UnmatchedFileManager unmatchedGroups={groups.unmatched} />
            <UnknownMediaManager unknownGroups={groups.unknown} onActionComplete={finishResolving} />
        </>
    )
}
