import { FolderOpen, ListOrdered, PencilLine } from "lucide-react"
import type { TorrentClientActionRequest, TorrentClientTorrent } from "@/core/records/torrent-client"
import { Button } from "@/ui/feedback/button"
import { isCommandPossible, requestForTorrent } from "../torrent-commands"

export interface TorrentDetailsHeaderProps {
    torrent: TorrentClientTorrent
    isPending: boolean
    perform: (request: TorrentClientActionRequest) => void
    openInExplorer: (folder: { path: string }) => void
    onRename: () => void
}

export function TorrentDetailsHeader(props: TorrentDetailsHeaderProps) {
    const { torrent, isPending, perform, openInExplorer, onRename } = props
    const { name, hash, contentPath, sequential } = torrent
    return (
        <header className="flex flex-wrap items-center justify-between gap-x-6 gap-y-3">
            <div className="min-w-0 max-w-full">
                <h3 title={name ?? undefined} className="truncate font-semibold text-lg leading-6">
                    {name}
                </h3>
                <p className="truncate font-mono text-muted text-xs">{hash}</p>
            </div>
            <div className="flex flex-wrap gap-2">
                <Button
                    size="sm"
                    intent="gray-subtle"
                    leftIcon={<FolderOpen className="size-4" />}
                    iconSpacing="0.375rem"
                    disabled={isPending}
                    onClick={() => openInExplorer({ path: contentPath ?? "" })}
                >
                    Open folder
                </Button>
                <Button
                    size="sm"
                    intent="gray-subtle"
                    leftIcon={<PencilLine className="size-4" />}
                    iconSpacing="0.375rem"
                    disabled={isPending}
                    onClick={onRename}
                >
                    Rename
                </Button>
                <Button
                    size="sm"
                    intent={sequential ? "primary-subtle" : "gray-subtle"}
                    aria-pressed={!!sequential}
                    leftIcon={<ListOrdered className="size-4" />}
                    iconSpacing="0.375rem"
                    disabled={isPending || !isCommandPossible("set-sequential", [torrent], 1)}
                    onClick={() => perform(requestForTorrent("set-sequential", torrent))}
                >
                    Sequential
                </Button>
            </div>
        </header>
    )
}
