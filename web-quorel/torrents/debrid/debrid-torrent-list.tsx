/*
 * Shows the debrid account's torrents and keeps them current by polling. Two sources meet here:
 * the polled list of items, and the progress that the server sends over the websocket for its own
 * downloads. The two are joined by item ID when a row is rendered. They also influence each other:
 * a local download speeds up the polling, and the end of one triggers a refetch.
 */
import type { Query } from "@tanstack/react-query"
import { ExternalLink, RefreshCw } from "lucide-react"
import { useDebridGetTorrents } from "@/core/api/debrid"
import { toast } from "@/core/browser/toast"
import type { DebridProvider, DebridTorrentItem } from "@/core/records/debrid"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { cn } from "@/ui/foundation/class-names"
import { PageHeader } from "@/ui/layout/page-header"
import { PageList } from "@/ui/layout/page-list"
import { TransferCounts } from "../transfers/transfer-counts"
import { usePolledList } from "../transfers/use-polled-list"
import { describeService } from "./debrid-services"
import { DebridTorrentRow } from "./debrid-torrent-row"
import { type LocalDownloads, useLocalDownloads } from "./use-local-downloads"

/**
 * Both intervals are in milliseconds: 5 seconds while something is in progress, 30 seconds
 * otherwise.
 */
const MOVING_INTERVAL = 5000
const RESTING_INTERVAL = 30_000
const USUAL_ROW_HEIGHT = 78

export function DebridTorrentList({ provider }: { provider: DebridProvider }) {
    const { title, dashboard } = describeService(provider)
    // The arrow function delays reading `refetch`, which is only declared by the next statement.
    // Passing `refetch` itself would throw a ReferenceError during render. The two statements
    // can't simply be swapped, because the polling interval reads `localDownloads`.
    const localDownloads = useLocalDownloads(() => void refetch())
    const { items, isLoading, hasFailed, isRetrying, retry, refetch } = usePolledList(useDebridGetTorrents, {
        // Chosen from the latest data. With one entry in `localDownloads`, or one paused item in
        // the list, the next fetch comes after 5 seconds. With only seeding items and no local
        // download it comes after 30. Data that is null or not loaded yet counts as resting.
        refetchInterval: ({ state }: Query<DebridTorrentItem[] | null>) =>
            localDownloads.size || state.data?.some(isMoving) ? MOVING_INTERVAL : RESTING_INTERVAL,
    })

    async function refresh() {
        // The result is checked so that a failed refresh doesn't show the "Refreshed" message.
        const { isSuccess } = await refetch()
        if (isSuccess) toast.info("Refreshed")
    }

    // The failure is tested before the loading state, so it takes precedence over the spinner. The
    // header stays in each state, but its Refresh button goes away after a failure, when the error
    // message offers its own retry.
    return (
        <>
            <PageHeader title={title} description="See your debrid service torrents">
                {!hasFailed && (
                    <Button intent="gray-subtle" leftIcon={<RefreshCw />} onClick={refresh}>
                        Refresh
                    </Button>
                )}
                {dashboard && (
                    <a
                        href={dashboard}
                        target="_blank"
                        rel="noopener noreferrer"
                        className={cn(BUTTON_STYLES.root({ intent: "gray-subtle" }), "gap-2 [&>svg]:size-4")}
                    >
                        <ExternalLink aria-hidden="true" />
                        Dashboard
                    </a>
                )}
            </PageHeader>
            {hasFailed ? (
                <LuffyError title="Failed to connect" reset={retry} isResetting={isRetrying}>
                    <p className="max-w-md text-muted-highlight text-sm">
                        Failed to connect to the Debrid service, verify your settings.
                    </p>
                </LuffyError>
            ) : isLoading ? (
                <LoadingSpinner />
            ) : (
                <Torrents items={items} localDownloads={localDownloads} />
            )}
        </>
    )
}

function Torrents({ items, localDownloads }: { items: DebridTorrentItem[]; localDownloads: LocalDownloads }) {
    return (
        <div className="space-y-4">
            <TransferCounts items={items} />
            {items.length ? (
                <PageList items={items} keyOf={keyOf} usualRowHeight={() => USUAL_ROW_HEIGHT}>
                    {(item) => <DebridTorrentRow item={item} localDownload={localDownloads.get(keyOf(item))} />}
                </PageList>
            ) : (
                <div className="space-y-1 rounded-xl border border-dashed px-4 py-8 text-center text-sm">
                    <p className="font-semibold">Nothing to see</p>
                    <p className="text-muted">No active torrents</p>
                </div>
            )}
        </div>
    )
}

/**
 * Serves both as the list key and as the key for looking up local progress, so it must match the
 * `itemID` of the socket messages. An item without an ID gets an empty key, under which
 * `useLocalDownloads` stores nothing.
 */
const keyOf = ({ id }: DebridTorrentItem) => id ?? ""

/**
 * Paused items count as moving, so they are polled at the short interval too. A completed or
 * seeding item counts only while the server is downloading it or has it queued. A null item gives
 * false.
 */
const isMoving = (item: DebridTorrentItem | null) =>
    item?.status === "downloading" ||
    item?.status === "paused" ||
    !!item?.isDownloadingLocally ||
    !!item?.isQueuedForLocalDownload
