/*
 * Renders one debrid torrent with its figures, its badges and the actions that its state permits.
 * A torrent passes through two separate transfers: first the debrid service fetches it, which
 * `status` and `completionPercentage` describe, then the server may download it from the service,
 * which `isLocal` describes. The row itself changes only the server's data, through the cancel and
 * delete mutations. For a new download it just stores the item in a shared atom.
 */
import { format, isValid } from "date-fns"
import { useSetAtom } from "jotai"
import { ArrowDown, Clock, Download, HardDriveDownload, Trash2, X } from "lucide-react"
import { memo } from "react"
import { useDebridCancelDownload, useDebridDeleteTorrent } from "@/core/api/debrid"
import type { DebridDownloadProgress, DebridTorrentItem } from "@/core/records/debrid"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { languageOf } from "@/ui/media/media-text"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { SubjectNames } from "@/ui/overlays/subject-names"
import { Tooltip } from "@/ui/overlays/tooltip"
import { TransferFigure } from "../transfers/transfer-figure"
import { TransferRow, type TransferTone } from "../transfers/transfer-row"
import { TransferStatus } from "../transfers/transfer-status"
import { debridDownloadTargetAtom } from "./debrid-download-target"

/**
 * A status that is not listed here, such as "seeding", or a missing status falls back to the
 * "quiet" tone in the row.
 */
const TONES: { [status: string]: TransferTone } = { downloading: "moving", paused: "paused", other: "unclear" }

interface DebridTorrentRowProps {
    item: DebridTorrentItem
    /** Progress of the server's download from the debrid service. Undefined if no progress is known. */
    localDownload: DebridDownloadProgress | undefined
}

/**
 * `memo` skips the render when both props are the same objects as before. `useLocalDownloads`
 * copies its map for each message but keeps the other entries' progress objects, so progress for
 * one item doesn't give the other rows a new `localDownload`.
 */
export const DebridTorrentRow = memo(function DebridTorrentRow({ item, localDownload }: DebridTorrentRowProps) {
    const { id, name, status, completionPercentage, isReady } = item
    // Either source is enough. The polled flag can be set while no socket progress is held, for
    // instance after a reconnect has cleared the map. The row then shows "Preparing local files"
    // instead of the byte figures.
    const isLocal = !!localDownload || !!item.isDownloadingLocally
    // Only the setter is taken, so the row doesn't subscribe to the atom and doesn't render again
    // when another row's item is stored.
    const openDownload = useSetAtom(debridDownloadTargetAtom)
    const cancellation = useDebridCancelDownload()
    const removal = useDebridDeleteTorrent()
    const removing = useConfirmationDialog({
        title: "Remove torrent",
        description: "This action cannot be undone.",
        subject: <SubjectNames names={[name]} />,
        // The deletion runs only from here, after the user confirms. The Remove button merely
        // opens the dialog.
        onConfirm: () => removal.mutate({ torrentItem: item }),
    })
    // A finished torrent gets no progress value. For example, "downloading" at 42 passes 42,
    // "downloading" without a percentage passes 0, and "completed" at 100 passes undefined.
    const isOver = status === "seeding" || status === "completed"
    // Cancel and Download exclude each other: the first needs `isLocal`, the second needs a ready
    // item that is not local. Remove is present in both cases. While a cancellation or a removal
    // is pending, the row's other actions are disabled, so the two requests don't overlap for one
    // item.
    return (
        <TransferRow
            tone={TONES[status ?? ""] ?? "quiet"}
            name={
                <span lang={languageOf(name)} title={name ?? undefined}>
                    {name}
                </span>
            }
            details={<ItemDetails item={item} isLocal={isLocal} />}
            progress={isOver ? undefined : (completionPercentage ?? 0)}
        >
            {isLocal && (
                <>
                    <Tooltip
                        trigger={
                            <HardDriveDownload
                                role="img"
                                aria-label="Downloading locally"
                                className="size-4 text-blue-300 motion-safe:animate-pulse"
                            />
                        }
                    >
                        Downloading locally
                    </Tooltip>
                    <p className="px-1.5 text-muted-highlight text-xs tabular-nums">
                        {localDownload
                            ? `${localDownload.totalBytes} / ${localDownload.totalSize}`
                            : "Preparing local files"}
                    </p>
                    <NamedIconButton
                        label="Cancel download"
                        icon={<X />}
                        intent="gray-subtle"
                        size="sm"
                        rounded
                        loading={cancellation.isPending}
                        onClick={() => cancellation.mutate({ itemID: id ?? "" })}
                    />
                </>
            )}
            {isReady && !isLocal && (
                <NamedIconButton
                    label="Download"
                    icon={<Download />}
                    intent="gray-subtle"
                    size="sm"
                    disabled={removal.isPending || cancellation.isPending}
                    onClick={() => openDownload(item)}
                />
            )}
            <NamedIconButton
                label="Remove"
                icon={<Trash2 />}
                intent="alert-basic"
                size="sm"
                disabled={cancellation.isPending}
                loading={removal.isPending}
                onClick={removing.open}
            />
            <ConfirmationDialog {...removing} />
        </TransferRow>
    )
})

function ItemDetails({ item, isLocal }: { item: DebridTorrentItem; isLocal: boolean }) {
    const { status, completionPercentage, speed, eta, added, isReady, isQueuedForLocalDownload } = item
    // `new Date` doesn't throw for text that it can't parse but returns an invalid date, and
    // `format` would throw a RangeError for that. The `isValid` check below therefore guards the
    // output, and the date is left out if it is missing or malformed.
    const addedAt = added ? new Date(added) : undefined
    // At most one local download badge is shown. An active download takes precedence over the
    // queue flag. A queued item reads "Queued" if the service has it ready, and "Waiting..." if it
    // does not. The time left is shown only during "downloading", even if the item still carries a
    // value.
    return (
        <>
            <span className={cn(status === "downloading" && "text-green-300")}>{completionPercentage ?? 0}%</span>
            <TransferFigure icon={ArrowDown} label="Download speed">
                {speed}
            </TransferFigure>
            {eta && status === "downloading" && (
                <TransferFigure icon={Clock} label="Time left">
                    {eta}
                </TransferFigure>
            )}
            {isValid(addedAt) && addedAt && (
                <>
                    {" "}
                    <span className="whitespace-nowrap">- {format(addedAt, "yyyy-MM-dd HH:mm")}</span>
                </>
            )}
            {isReady && status && status !== "other" && <TransferStatus status={status} />}
            {isLocal ? (
                <LocalDownloadBadge intent="blue">Downloading</LocalDownloadBadge>
            ) : (
                isQueuedForLocalDownload && (
                    <LocalDownloadBadge intent="warning">{isReady ? "Queued" : "Waiting..."}</LocalDownloadBadge>
                )
            )}
        </>
    )
}

/**
 * JSX drops the line breaks between elements, so the explicit space keeps the badge's text apart
 * from the text before it.
 */
const LocalDownloadBadge = ({ intent, children }: { intent: "blue" | "warning"; children: string }) => (
    <>
        {" "}
        <Badge size="sm" intent={intent} className="ml-1">
            {children}
        </Badge>
    </>
)
