/*
 * Renders one torrent of the selection as a list item, with a button that reports its removal to
 * the parent. The name opens the torrent's page in a new tab if the link yields a web address, and
 * is plain text otherwise.
 */
import { File, Folder, X } from "lucide-react"
import { openTab } from "@/core/browser/open-tab"
import { toWebAddress } from "@/core/browser/web-address"
import type { AnimeTorrent } from "@/core/records/torrent"
import { IconButton } from "@/ui/feedback/button"
import { languageOf } from "@/ui/media/media-text"
import { Tooltip } from "@/ui/overlays/tooltip"

interface SelectedTorrentProps {
    torrent: AnimeTorrent
    isMovie: boolean
    onRemove: () => void
}

export function SelectedTorrent({ torrent, isMovie, onRemove }: SelectedTorrentProps) {
    const { name, link, isBatch } = torrent
    const page = toWebAddress(link)
    // A movie gets the file icon even if its torrent is marked as a batch.
    const Icon = isBatch && !isMovie ? Folder : File
    // Shared by the clickable and the plain form of the row, so both look the same apart from the
    // hover and focus styles.
    const content = (
        <>
            <Icon aria-hidden="true" className="size-5 shrink-0 text-muted" />
            <span lang={languageOf(name)} className="truncate">
                {name}
            </span>
        </>
    )
    // `min-w-0` lets this flex child shrink below the width of its text. Without it, a long name
    // would push the remove button out instead of being truncated.
    const rowClass = "flex min-w-0 grow items-center gap-3 rounded-lg px-3 py-2.5 text-left text-sm"
    return (
        <li className="flex items-center gap-1 p-1 pr-2">
            {page ? (
                <Tooltip
                    trigger={
                        <button
                            type="button"
                            className={`${rowClass} cursor-pointer transition-colors focus-ring hover:bg-subtle`}
                            onClick={() => openTab(page)}
                        >
                            {content}
                        </button>
                    }
                >
                    Open in browser
                </Tooltip>
            ) : (
                <div className={rowClass}>{content}</div>
            )}
            <IconButton
                icon={<X />}
                aria-label={`Remove ${name}`}
                intent="gray-basic"
                size="xs"
                rounded
                onClick={onRemove}
            />
        </li>
    )
}
