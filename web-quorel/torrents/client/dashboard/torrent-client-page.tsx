import { TorrentClientKind } from "@/core/records/torrent-client-kind"
import { useServerStatus } from "@/core/state/server-status"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AppLink } from "@/ui/navigation/app-link"
import { TorrentClientDashboard } from "./torrent-client-dashboard"

export function TorrentClientPage() {
    const client = useServerStatus()?.settings?.torrent?.defaultTorrentClient
    return (
        <>
            <CustomLibraryBanner discrete />
            {client === TorrentClientKind.TOVARIN ? <TorrentClientDashboard /> : <OtherClientNotice />}
        </>
    )
}

function OtherClientNotice() {
    return (
        <PageWrapper className="px-gutter pt-4 pb-16">
            <LuffyError title="Tovarin torrent client is not active">
                <p className="mb-4 text-muted-highlight">
                    Select Tovarin as the default torrent client to use this dashboard.
                </p>
                <AppLink href="/settings" className={BUTTON_STYLES.root({ intent: "gray-subtle" })}>
                    Open settings
                </AppLink>
            </LuffyError>
        </PageWrapper>
    )
}
