import { useVirtualizer } from "@tanstack/react-virtual"
import { useAtom, useAtomValue } from "jotai"
import { useCallback, useLayoutEffect, useRef } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { CheckedState } from "@/ui/fields/checkbox"
import { getCheckedState } from "@/ui/fields/checked-state"
import { ScrollArea } from "@/ui/fields/scroll-area"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useScrollToTop } from "@/ui/foundation/use-scroll-to-top"
import { useExplorer } from "./explorer-context"
import type { LibraryExplorerRow } from "./explorer-rows"
import {
    libraryExplorerSelectedNodeAtom,
    libraryExplorerSelectedPathsAtom,
    libraryExplorerSelectionModeAtom,
} from "./explorer-state"
import { isFolder, pathsOf } from "./explorer-tree"
import { LibraryExplorerTreeNode } from "./library-explorer-tree-node"

const ROW_HEIGHT = 36
const FIRST_VIEW = { width: 0, height: 800 }

interface LibraryExplorerTreeProps {
    rows: LibraryExplorerRow[]
    /** Identifies the current search and filter. When it changes, the tree scrolls to its first row. */
    view: string
    expandedPaths: ReadonlySet<string>
    onSelect: (node: LibraryExplorerNode) => void
    /** The node at which another screen opened the explorer. The tree scrolls to this node. */
    revealed: { node: LibraryExplorerNode } | undefined
}

/** The rows of the explorer. Only those near the viewport are rendered. */
export function LibraryExplorerTree({ rows, view, expandedPaths, onSelect, revealed }: LibraryExplorerTreeProps) {
    const viewport = useRef<HTMLDivElement>(null)
    useScrollToTop(viewport, view)
    const selectedNode = useAtomValue(libraryExplorerSelectedNodeAtom)
    const { getTicked, tick } = useTicks()
    const list = useVirtualizer({
        count: rows.length,
        getScrollElement: () => viewport.current,
        getItemKey: (index) => rows[index]?.node.path ?? index,
        estimateSize: () => ROW_HEIGHT,
        initialRect: FIRST_VIEW,
        overscan: 4,
    })

    const scrollTo = useLatestCallback((node: LibraryExplorerNode) => {
        const index = rows.findIndex((row) => row.node === node)
        if (index >= 0) list.scrollToIndex(index, { align: "start" })
    })
    useLayoutEffect(() => {
        if (revealed) scrollTo(revealed.node)
    }, [revealed, scrollTo])

    const selectedFolder =
        selectedNode && !isFolder(selectedNode) && pathUtils.join(pathUtils.dirname(selectedNode.path), "/")
    const isNearSelected = ({ path }: LibraryExplorerNode) => !!selectedFolder && `${path}/`.startsWith(selectedFolder)

    return (
        <ScrollArea viewportRef={viewport} className="min-h-0 grow" viewportClass="pr-3">
            <div className="relative" style={{ height: list.getTotalSize() }}>
                {list.getVirtualItems().map(({ key, index, start }) => {
                    const { node, level } = rows[index] as LibraryExplorerRow
                    return (
                        <div key={key} className="absolute inset-x-0 top-0" style={{ translate: `0 ${start}px` }}>
                            <LibraryExplorerTreeNode
                                node={node}
                                level={level}
                                isExpanded={expandedPaths.has(node.path ?? "")}
                                isSelected={node.path === selectedNode?.path}
                                isNearSelected={isNearSelected(node)}
                                ticked={getTicked(node)}
                                onTick={tick}
                                onSelect={onSelect}
                            />
                        </div>
                    )
                })}
            </div>
            <p className="py-4 text-center text-muted text-xs">{rows.length ? "End" : "No files or folders found"}</p>
        </ScrollArea>
    )
}

function useTicks() {
    const { summarizeMatching } = useExplorer()
    const isSelecting = useAtomValue(libraryExplorerSelectionModeAtom)
    const [selectedPaths, setSelectedPaths] = useAtom(libraryExplorerSelectedPathsAtom)

    const tick = useCallback(
        (node: LibraryExplorerNode, isTicked: boolean) =>
            setSelectedPaths((before) => {
                const paths = new Set(pathsOf(summarizeMatching(node).files))
                return isTicked
                    ? new Set([...before, ...paths])
                    : new Set([...before].filter((path) => !paths.has(path)))
            }),
        [setSelectedPaths, summarizeMatching],
    )

    function getTicked(node: LibraryExplorerNode): CheckedState | undefined {
        if (!isSelecting) return undefined
        if (selectedPaths.size === 0) return false
        const { files } = summarizeMatching(node)
        const count = files.filter(({ path }) => selectedPaths.has(path ?? "")).length
        return getCheckedState(count, files.length)
    }
    return { getTicked, tick }
}
