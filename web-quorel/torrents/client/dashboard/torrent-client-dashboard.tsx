import { Activity } from "react"
import { useGetActiveTorrentList } from "@/core/api/torrent-client"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { Dashboard } from "./dashboard"

const NO_TORRENTS: TorrentClientTorrent[] = []

/** Polls the torrent client's list and shows it in the dashboard. */
export function TorrentClientDashboard() {
    const { data, isError: hasFailed, isLoading } = useGetActiveTorrentList({ sort: "queue" })
    if (isLoading) return <LoadingSpinner containerClass="h-[60dvh]" />

    return (
        <>
            {hasFailed && (
                <PageWrapper className="px-gutter pt-4 pb-16">
                    <LuffyError title="Could not load torrents" />
                </PageWrapper>
            )}
            {/* Hide the dashboard instead of unmounting it, so that it keeps its filter, selection and typed text. */}
            <Activity mode={hasFailed ? "hidden" : "visible"}>
                <Dashboard torrents={data ?? NO_TORRENTS} />
            </Activity>
        </>
    )
}
