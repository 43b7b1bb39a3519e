import { useCallback, useRef, useState } from "react"
import { useGetActiveTorrentList, useTorrentClientAction } from "@/core/api/torrent-client"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { PageList } from "@/ui/layout/page-list"
import { ConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { SubjectNames } from "@/ui/overlays/subject-names"
import { usePolledList } from "../../transfers/use-polled-list"
import { useFocusWhilePending } from "../dashboard/use-focus-while-pending"
import type { TorrentCommand, TorrentTarget } from "./active-torrent-buttons"
import { ActiveTorrentItem } from "./active-torrent-item"
import { ActiveTorrentToolbar } from "./active-torrent-toolbar"
import type { TorrentSort } from "./torrent-sorts"

const USUAL_ROW_HEIGHT = 78

interface ActiveTorrentListProps {
    hasCategories: boolean
    /** True if removing a torrent also deletes its downloaded files. */
    removesFiles: boolean
}

export function ActiveTorrentList({ hasCategories, removesFiles }: ActiveTorrentListProps) {
    const [category, setCategory] = useState("")
    const [sort, setSort] = useState<TorrentSort>("newest")
    const [removed, setRemoved] = useState<TorrentClientTorrent>()
    const [isAsking, setAsking] = useState(false)
    const { mutate, isPending } = useTorrentClientAction()
    const area = useRef<HTMLDivElement>(null)
    useFocusWhilePending(area, isPending)
    const { items, isLoading, hasFailed, isRetrying, retry } = usePolledList(useGetActiveTorrentList, {
        category,
        sort,
    })

    const command = useCallback(
        (action: TorrentCommand, { hash, contentPath }: TorrentTarget, folder = contentPath) =>
            mutate({ action, hash: hash ?? "", dir: folder ?? "" }),
        [mutate],
    )

    const askForRemoval = useLatestCallback(({ hash }: TorrentTarget) => {
        setRemoved(items.find((torrent) => torrent.hash === hash))
        setAsking(true)
    })

    if (hasFailed) {
        return (
            <LuffyError title="Failed to connect" reset={retry} isResetting={isRetrying}>
                <p className="max-w-md text-muted-highlight text-sm">
                    Failed to connect to the torrent client, verify your settings and make sure it is running.
                </p>
            </LuffyError>
        )
    }
    if (isLoading) return <LoadingSpinner />
    return (
        <div ref={area} className="space-y-4">
            <ActiveTorrentToolbar
                torrents={items}
                sort={sort}
                onSortChange={setSort}
                category={hasCategories ? category : undefined}
                onCategoryChange={setCategory}
                onStopSeeding={() => {
                    for (const torrent of items) if (torrent.status === "seeding") command("pause", torrent)
                }}
            />
            {items.length ? (
                <PageList items={items} keyOf={keyOf} usualRowHeight={() => USUAL_ROW_HEIGHT}>
                    {(torrent) => (
                        <ActiveTorrentItem
                            torrent={torrent}
                            command={command}
                            onRemove={askForRemoval}
                            isPending={isPending}
                        />
                    )}
                </PageList>
            ) : (
                <EmptyNote>Nothing to see</EmptyNote>
            )}
            <ConfirmationDialog
                isOpen={isAsking}
                close={() => setAsking(false)}
                title="Remove torrent"
                description="This action cannot be undone."
                subject={
                    <>
                        {removesFiles && <p className="text-center">Downloaded files will also be removed.</p>}
                        {removed && <SubjectNames names={[removed.name]} />}
                    </>
                }
                onConfirm={() => removed && command("remove", removed)}
            />
        </div>
    )
}

const keyOf = ({ hash }: TorrentClientTorrent) => hash ?? ""
