/*
 * Sums up a node's matching state at the end of its row and offers to lock or unlock its files.
 * Badges on folders count all files below them, while the lock button works on the files that
 * match the current search and filter. Clicks go through changeLock from the context, with a
 * confirmation first for folders that contain folders.
 */
import { Lock, LockOpen } from "lucide-react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { Tooltip } from "@/ui/overlays/tooltip"
import { useExplorer } from "./explorer-context"
import { getMediaIds, isFolder } from "./explorer-tree"
import type { FilesSummary } from "./files-summary"

/** The title, badges and lock button at the end of a row. */
export function NodeState({ node }: { node: LibraryExplorerNode }) {
    const { media, summarizeAll, summarizeMatching } = useExplorer()
    const { localFile } = node
    const mediaIds = getMediaIds(node)
    // A title makes sense for a single anime only. A folder with the ids 1 and 99 gets neither a
    // title nor the "Unknown media" badge.
    const onlyId = mediaIds.length === 1 ? mediaIds[0] : undefined
    const isUnknown = onlyId !== undefined && !media.has(onlyId)
    // Stays undefined for files, which is how the markup below tells the two cases apart.
    const summary = isFolder(node) ? summarizeAll(node) : undefined
    const title = isUnknown ? "Unknown anime" : onlyId && media.get(onlyId)?.title?.userPreferred
    // Plain badges let the pointer through to what lies beneath them. An empty folder gets neither
    // "Ignored" nor a count, and the last span keeps its size without a button, so the rows stay
    // aligned.
    return (
        <span className="ml-auto flex shrink-0 items-center gap-1.5 pl-4">
            {title && (
                <span className="pointer-events-none max-w-72 truncate text-muted text-xs max-2xl:hidden">{title}</span>
            )}
            {isUnknown && (
                <Explained text="This media is not in your collection." intent="warning">
                    Unknown media
                </Explained>
            )}
            {summary && summary.files.length > 0 && summary.live === 0 && (
                <Badge size="sm" className="pointer-events-none max-2xl:hidden">
                    Ignored
                </Badge>
            )}
            {summary && summary.live > 0 && (
                <Explained text="Matched files" intent={getIntent(summary)}>
                    {summary.matched} / {summary.live}
                </Explained>
            )}
            {localFile && !localFile.mediaId && !localFile.ignored && (
                <Badge size="sm" intent="warning" className="pointer-events-none">
                    Not matched
                </Badge>
            )}
            {!isFolder(node) && !localFile && (
                <Badge size="sm" intent="alert" className="pointer-events-none">
                    Not scanned
                </Badge>
            )}
            <span className="flex size-8 items-center justify-center">
                {!!(summary ? summarizeMatching(node).matched : localFile?.mediaId) && <LockButton node={node} />}
            </span>
        </span>
    )
}

/**
 * Unscanned files outrank the count: 12 of 12 matched with one unscanned is still "alert". With
 * none unscanned, 11 of 12 gives "warning" and 12 of 12 "success".
 */
function getIntent({ live, matched, unscanned }: FilesSummary): BadgeProps["intent"] {
    if (unscanned > 0) return "alert"
    return matched < live ? "warning" : "success"
}

/**
 * Unlike the plain badges it accepts the pointer, which the tooltip needs, and is raised to stay
 * within reach. Its className comes after the spread, so one passed in is overridden.
 */
function Explained({ text, ...badge }: BadgeProps & { text: string }) {
    return <Tooltip trigger={<Badge size="sm" {...badge} className="relative z-1" />}>{text}</Tooltip>
}

function LockButton({ node }: { node: LibraryExplorerNode }) {
    const { summarizeMatching, isLocked, isUpdating, changeLock, openDialog } = useExplorer()
    // May be ahead of the server, since isLocked prefers a change that was just made here.
    const isShownLocked = isLocked(node)
    const action = isShownLocked ? "unlock" : "lock"
    // Looks at direct children only. A folder that holds nothing but files changes without a
    // question.
    const asksFirst = isFolder(node) && node.children?.some(isFolder)

    function change() {
        // Files and action are fixed at the click, so confirming changes exactly the files handed
        // to the dialog, even if the tree or search has changed meanwhile.
        const { files } = summarizeMatching(node)
        const onConfirm = () => changeLock(node, files, action)
        if (asksFirst) openDialog({ kind: action, files, onConfirm })
        else onConfirm()
    }
    return (
        <NamedIconButton
            label={`${isShownLocked ? "Unlock" : "Lock"}${isFolder(node) ? " all files" : ""}`}
            icon={isShownLocked ? <Lock /> : <LockOpen />}
            intent={isShownLocked ? "success-basic" : "warning-basic"}
            size="sm"
            loading={isUpdating}
            className="relative z-1 text-base"
            onClick={change}
        />
    )
}
