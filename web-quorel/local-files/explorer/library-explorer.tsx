/*
 * Loads the library's file tree and shows it as a searchable, filterable explorer with a details
 * panel, dialogs and match drawers. The loaded tree is summarized twice, once in full and once for
 * the current search and filter, and the narrowed summary feeds the flat list of rows. Components
 * further down read the summaries and the functions that change files from ExplorerContext instead
 * of props. The selected node, the selected paths and the path to reveal live in shared atoms, so
 * other screens can set them, while the expanded folders and the search are local and end with the
 * component.
 */
import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { useCallback, useEffect, useMemo, useState } from "react"
import { useGetLibraryExplorerFileTree } from "@/core/api/library-explorer"
import { toComparable } from "@/core/browser/comparable-text"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useSubjectDialog } from "@/ui/overlays/use-subject-dialog"
import { libraryExplorerRevealPathAtom } from "../library-explorer-state"
import { ExplorerContext, type ExplorerContextValue, type ExplorerDialog } from "./explorer-context"
import { ExplorerDialogs } from "./explorer-dialogs"
import { ExplorerMatchDrawers, useMatchDrawers } from "./explorer-match-drawers"
import { flattenLibraryExplorerTree } from "./explorer-rows"
import {
    libraryExplorerSelectedNodeAtom,
    libraryExplorerSelectedPathsAtom,
    libraryExplorerSelectionModeAtom,
    listedMediaAtom,
    superUpdateModalOpenAtom,
} from "./explorer-state"
import { findNodePath, type LibraryExplorerFilter, toggleExpanded } from "./explorer-tree"
import { summarizeFiles } from "./files-summary"
import { LibraryExplorerDetailsPanel } from "./library-explorer-details-panel"
import { LibraryExplorerHeader } from "./library-explorer-header"
import { LibraryExplorerTree } from "./library-explorer-tree"
import { SuperUpdateModal } from "./places"
import { useFileUpdates } from "./use-file-updates"

/**
 * Stands in when the response has no root. As a module constant it keeps its identity between
 * renders, so memos and effects that depend on the root don't run again for nothing.
 */
const NO_FILES: LibraryExplorerNode = { name: "root", path: "", kind: "directory" }

/** Shows the library's folders and files, and the anime to which they are matched. */
export function LibraryExplorer() {
    const request = useGetLibraryExplorerFileTree()
    // dataUpdatedAt is the time in ms of the last successful fetch. It goes down with the tree
    // because useFileUpdates compares it with the time at which a lock change was accepted.
    return (
        <RequestContent
            request={request}
            placeholder={<LoadingSpinner containerClass="h-full" />}
            explanation="The library's files could not be loaded."
            className="mt-0 h-full justify-center pb-[10dvh]"
        >
            {(tree) => <LoadedExplorer root={tree?.root ?? NO_FILES} treeTime={request.dataUpdatedAt} />}
        </RequestContent>
    )
}

/**
 * Kept apart from LibraryExplorer so that its hooks start with a root at hand: the initial set of
 * expanded folders is built from it.
 */
function LoadedExplorer({ root, treeTime }: { root: LibraryExplorerNode; treeTime: number }) {
    const media = useAtomValue(listedMediaAtom)
    const [searchText, setSearchText] = useState("")
    const [filter, setFilter] = useState<LibraryExplorerFilter>()
    // The field keeps the text as typed, while the memos depend on the comparable form. Typing
    // that leaves this form unchanged recomputes neither summaries nor rows.
    const search = toComparable(searchText)
    const summarizeAll = useMemo(() => summarizeFiles(root, media), [root, media])
    // Without a search or filter this is the very same function as summarizeAll, so the tree isn't
    // summarized a second time.
    const summarizeMatching = useMemo(
        () => (search || filter ? summarizeFiles(root, media, search, filter) : summarizeAll),
        [summarizeAll, root, media, search, filter],
    )
    // Comes from the full summary, so dialogs and drawers still find files that the search or
    // filter hides.
    const { files: fileNodes } = summarizeAll(root)
    // Changes with either part, for example from "undefined kites" to "undefined moon" while no
    // filter is set. useFileUpdates drops its shown locks whenever this string changes.
    const view = `${filter} ${search}`

    const dialog = useSubjectDialog<ExplorerDialog>()
    // updateFiles and the context value both depend on this function, so a new one on each render
    // would rebuild them each time.
    const openDialog = useLatestCallback(dialog.open)
    const { expandedPaths, select, revealed } = useTreeSelection(root)
    // A lock accepted at 5000 stays on its row while treeTime is 4000. Once a tree from 6000
    // arrives, the row shows the server's state again.
    const { isUpdating, updateFiles, isLocked, changeLock } = useFileUpdates(
        summarizeMatching,
        treeTime,
        view,
        openDialog,
    )
    const { matchFiles, resolveMedia } = useMatchDrawers()
    useClearSelection()

    const rows = useMemo(
        () => flattenLibraryExplorerTree(media, root, expandedPaths, search, filter, summarizeMatching),
        [media, root, expandedPaths, search, filter, summarizeMatching],
    )
    // Context consumers render again when the value's identity changes. The memo spares them this
    // on renders that change none of the entries, so a function added here should be stable too.
    const explorer = useMemo<ExplorerContextValue>(
        () => ({
            media,
            summarizeAll,
            summarizeMatching,
            fileNodes,
            isUpdating,
            updateFiles,
            isLocked,
            changeLock,
            matchFiles,
            resolveMedia,
            openDialog,
        }),
        [
            media,
            summarizeAll,
            summarizeMatching,
            fileNodes,
            isUpdating,
            updateFiles,
            isLocked,
            changeLock,
            matchFiles,
            resolveMedia,
            openDialog,
        ],
    )

    // The header gets the totals of the whole library, whatever the search. The dialog stays
    // mounted while it has a subject, even when isOpen is false, and a new key discards the state
    // of the dialog before it.
    return (
        <ExplorerContext value={explorer}>
            <div className="flex h-full min-h-0">
                <div className="flex min-w-0 grow flex-col gap-3 p-6 pr-3">
                    <LibraryExplorerHeader
                        summary={summarizeAll(root)}
                        searchText={searchText}
                        onSearch={setSearchText}
                        filter={filter}
                        onFilter={setFilter}
                    />
                    <LibraryExplorerTree
                        rows={rows}
                        view={view}
                        expandedPaths={expandedPaths}
                        onSelect={select}
                        revealed={revealed}
                    />
                </div>
                <LibraryExplorerDetailsPanel />
            </div>
            {dialog.subject && (
                <ExplorerDialogs
                    key={dialog.key}
                    dialog={dialog.subject}
                    isOpen={dialog.isOpen}
                    onClose={dialog.close}
                />
            )}
            <ExplorerMatchDrawers fileNodes={fileNodes} />
            <SuperUpdateModal fileNodes={fileNodes} />
        </ExplorerContext>
    )
}

/**
 * Manages the expanded folders and the selected node, and reveals the node for which another screen opened the
 * explorer.
 */
function useTreeSelection(root: LibraryExplorerNode) {
    // Holds paths rather than nodes, so open folders stay open when a refetch replaces the node
    // objects. The initializer runs once and opens just the root.
    const [expandedPaths, setExpandedPaths] = useState<ReadonlySet<string>>(() => new Set([root.path ?? ""]))
    // The wrapper object is new for each reveal. With the bare node, revealing the same one twice
    // would be no state change and would go unnoticed.
    const [revealed, setRevealed] = useState<{ node: LibraryExplorerNode }>()
    const [revealPath, setRevealPath] = useAtom(libraryExplorerRevealPathAtom)
    const setSelectedNode = useSetAtom(libraryExplorerSelectedNodeAtom)

    // The last node that findNodePath returns is the one sought. If its path has gone from the new
    // tree, the selection becomes null instead of pointing to a stale node.
    useEffect(() => {
        // After a refetch, the selected file or folder may be a new object with the same path.
        setSelectedNode((before) => (before?.path ? (findNodePath(before.path, root)?.at(-1) ?? null) : null))
    }, [root, setSelectedNode])

    useEffect(() => {
        // Also ends the extra run that follows when the path is set back to null below.
        if (revealPath === null) return
        const way = findNodePath(revealPath, root)
        const node = way?.at(-1)
        if (way && node) {
            setSelectedNode(node)
            // Adds to the folders already open. For a file inside two nested folders, both are
            // opened, and a revealed folder is itself opened because the way includes it.
            setExpandedPaths((before) => new Set([...before, ...way.map(({ path }) => path ?? "")]))
            setRevealed({ node })
        }
        // Cleared even if the path wasn't found. Otherwise each refetch would try it again and
        // could later take the selection away from the user.
        setRevealPath(null)
    }, [revealPath, root, setRevealPath, setSelectedNode])

    const select = useCallback(
        (node: LibraryExplorerNode) => {
            setSelectedNode(node)
            // Selecting a folder with children also flips it between open and closed. Files and
            // empty folders are just selected.
            if (node.children?.length) setExpandedPaths((before) => toggleExpanded(before, node.path ?? ""))
        },
        [setSelectedNode],
    )
    return { expandedPaths, select, revealed }
}

/** Keeps files selected only in selection mode and while "Super update" is open. */
function useClearSelection() {
    const isSelecting = useAtomValue(libraryExplorerSelectionModeAtom)
    const isSuperUpdateOpen = useAtomValue(superUpdateModalOpenAtom)
    const setSelectedPaths = useSetAtom(libraryExplorerSelectedPathsAtom)
    useEffect(() => {
        // Both flags must be off. Leaving selection mode while the modal is open keeps the paths
        // that it works on, and closing the modal then clears them.
        if (!isSelecting && !isSuperUpdateOpen) setSelectedPaths(new Set<string>())
    }, [isSelecting, isSuperUpdateOpen, setSelectedPaths])
}
