import { Activity } from "react"
import { useGetActiveTorrentList } from "@/core/api/torrent-client"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { Dashboard } from "./dashboard"

const NO_TORRENTS: TorrentClientTorrent[] = []

/** Asks on and on for the client's torrents. */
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
            {/* Hidden, it keeps its filter, its selection and what is being typed. */}
            <Activity mode={hasFailed ? "hidden" : "visible"}>
                <Dashboard torrents={data ?? NO_TORRENTS} />
            </Activity>
        </>
    )
}
