/*
 * Waits for the server status, then shows either a "not enabled" message or the debrid torrent
 * list with its download dialog. The provider read from the status goes to the list as a prop, and
 * the list fetches its own data.
 */
import { useHasDebridService, useServerStatus } from "@/core/state/server-status"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { DebridDownloadModal } from "./debrid-download-modal"
import { DebridTorrentList } from "./debrid-torrent-list"

export function DebridPage() {
    const status = useServerStatus()
    const { hasDebridService } = useHasDebridService()
    // This check comes first so that a status that has not arrived yet shows a spinner, not the
    // "not enabled" message. It also lets the code below read `status` without a null check.
    if (!status) return <LoadingSpinner />
    if (!hasDebridService) {
        return <LuffyError title="Debrid not enabled">Debrid service is not enabled or configured</LuffyError>
    }
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper ref={keepFocusInList} className="space-y-stack px-gutter pt-4 pb-16">
                <DebridTorrentList provider={status.debridSettings?.provider ?? ""} />
            </PageWrapper>
            <DebridDownloadModal />
        </>
    )
}
