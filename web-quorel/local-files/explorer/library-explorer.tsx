import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { useCallback, useEffect, useMemo, useState } from "react"
import { useGetLibraryExplorerFileTree } from "@/core/api/library-explorer"
import { toComparable } from "@/core/browser/comparable-text"
import type { LibraryExplorerFileTree, LibraryExplorerNode } from "@/core/records/library-explorer"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { libraryExplorerRevealPathAtom } from "../library-explorer-state"
import { ExplorerContext, type ExplorerContextValue } from "./explorer-context"
import { ExplorerMatchDrawers, useMatchDrawers } from "./explorer-match-drawers"
import {
    libraryExplorerSelectedNodeAtom,
    libraryExplorerSelectedPathsAtom,
    libraryExplorerSelectionModeAtom,
    listedMediaAtom,
} from "./explorer-state"
import {
    collectFileNodes,
    collectFoundFilePaths,
    findWayTo,
    flattenLibraryExplorerTree,
    type LibraryExplorerFilter,
    toggleExpanded,
} from "./explorer-tree"
import { summarizeFiles, summaryOf } from "./files-summary"
import { LibraryExplorerDetailsPanel } from "./library-explorer-details-panel"
import { LibraryExplorerHeader } from "./library-explorer-header"
import { LibraryExplorerTree } from "./library-explorer-tree"
import { type NodeDialog, NodeDialogs } from "./node-dialogs"
import { SuperUpdateModal } from "./places"
import { useFileUpdates } from "./use-file-updates"

const NO_FILES: LibraryExplorerNode = { name: "root", path: "", kind: "directory" }

/** The library's folders and files, and what the scanner made of them. */
export function LibraryExplorer() {
    const request = useGetLibraryExplorerFileTree()
    return (
        <RequestContent
            request={request}
            placeholder={<LoadingSpinner containerClass="h-full" />}
            explanation="The library's files could not be loaded."
            className="mt-0 h-full justify-center pb-[10dvh]"
        >
            {(tree) => (
                <LoadedExplorer
                    root={tree?.root ?? NO_FILES}
                    localFiles={tree?.localFiles}
                    treeTime={request.dataUpdatedAt}
                />
            )}
        </RequestContent>
    )
}

interface LoadedExplorerProps extends Pick<LibraryExplorerFileTree, "localFiles"> {
    root: LibraryExplorerNode
    treeTime: number
}

function LoadedExplorer({ root, localFiles, treeTime }: LoadedExplorerProps) {
    const media = useAtomValue(listedMediaAtom)
    const summaries = useMemo(() => summarizeFiles(root, media), [root, media])
    const fileNodes = useMemo(() => collectFileNodes(root), [root])
    const [dialog, setDialog] = useState<NodeDialog>()
    const [searchText, setSearchText] = useState("")
    const [filter, setFilter] = useState<LibraryExplorerFilter>()
    const { expandedPaths, select, revealed } = useTreeSelection(root)
    const { isUpdating, updateFiles, isLocked, changeLock } = useFileUpdates(summaries, treeTime)
    const { matchFiles, resolveMedia } = useMatchDrawers()
    useEmptySelection()

    const rows = useMemo(
        () => flattenLibraryExplorerTree(media, root, expandedPaths, toComparable(searchText), filter),
        [media, root, expandedPaths, searchText, filter],
    )
    const collectPaths = useCallback(
        (node: LibraryExplorerNode) => collectFoundFilePaths(media, node, toComparable(searchText), filter),
        [media, searchText, filter],
    )
    const explorer = useMemo<ExplorerContextValue>(
        () => ({
            media,
            summaries,
            localFiles,
            isUpdating,
            updateFiles,
            isLocked,
            changeLock,
            matchFiles,
            resolveMedia,
            openDialog: (kind, node) => setDialog({ kind, node, isOpen: true }),
        }),
        [media, summaries, localFiles, isUpdating, updateFiles, isLocked, changeLock, matchFiles, resolveMedia],
    )

    return (
        <ExplorerContext value={explorer}>
            <div className="flex h-full min-h-0">
                <div className="flex min-w-0 grow flex-col gap-3 p-6 pr-3">
                    <LibraryExplorerHeader
                        fileNodes={fileNodes}
                        summary={summaryOf(summaries, root)}
                        searchText={searchText}
                        onSearch={setSearchText}
                        filter={filter}
                        onFilter={setFilter}
                    />
                    <LibraryExplorerTree
                        rows={rows}
                        expandedPaths={expandedPaths}
                        onSelect={select}
                        collectPaths={collectPaths}
                        revealed={revealed}
                    />
                </div>
                <LibraryExplorerDetailsPanel />
            </div>
            {dialog && <NodeDialogs dialog={dialog} onClose={() => setDialog({ ...dialog, isOpen: false })} />}
            <ExplorerMatchDrawers fileNodes={fileNodes} />
            <SuperUpdateModal fileNodes={fileNodes} />
        </ExplorerContext>
    )
}

/** Which folders are open and which node is selected, by a click or because another screen asked for it. */
function useTreeSelection(root: LibraryExplorerNode) {
    const [expandedPaths, setExpandedPaths] = useState<ReadonlySet<string>>(() => new Set([root.path ?? ""]))
    const [revealed, setRevealed] = useState<{ node: LibraryExplorerNode }>()
    const [revealPath, setRevealPath] = useAtom(libraryExplorerRevealPathAtom)
    const setSelectedNode = useSetAtom(libraryExplorerSelectedNodeAtom)

    useEffect(() => {
        // A changed file is another node with the same path.
        setSelectedNode((before) => (before?.path ? (findWayTo(before.path, root)?.at(-1) ?? null) : null))
    }, [root, setSelectedNode])

    useEffect(() => {
        if (revealPath === null) return
        const way = findWayTo(revealPath, root)
        const node = way?.at(-1)
        if (way && node) {
            setSelectedNode(node)
            setExpandedPaths((before) => new Set([...before, ...way.map(({ path }) => path ?? "")]))
            setRevealed({ node })
        }
        setRevealPath(null)
    }, [revealPath, root, setRevealPath, setSelectedNode])

    const select = useCallback(
        (node: LibraryExplorerNode) => {
            setSelectedNode(node)
            if (node.children?.length) setExpandedPaths((before) => toggleExpanded(before, node.path ?? ""))
        },
        [setSelectedNode],
    )
    return { expandedPaths, select, revealed }
}

/** Without the selection mode nothing is ticked. */
function useEmptySelection() {
    const isSelecting = useAtomValue(libraryExplorerSelectionModeAtom)
    const setSelectedPaths = useSetAtom(libraryExplorerSelectedPathsAtom)
    useEffect(() => {
        if (!isSelecting) setSelectedPaths(new Set<string>())
    }, [isSelecting, setSelectedPaths])
}
