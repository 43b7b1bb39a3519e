import { Gauge, Globe } from "lucide-react"
import type { ReactNode } from "react"
import { TorrentClientKind } from "@/core/records/torrent-client-kind"
import { useServerStatus } from "@/core/state/server-status"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageHeader } from "@/ui/layout/page-header"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AppLink } from "@/ui/navigation/app-link"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"
import { ActiveTorrentList } from "./active-torrent-list"

export function TorrentListPage() {
    const client = useServerStatus()?.settings?.torrent?.defaultTorrentClient
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper
                ref={keepFocusInList}
                data-torrent-list-page-container
                className="space-y-stack px-gutter pt-4 pb-16"
            >
                <PageHeader title="Active torrents" description="See torrents currently being downloaded or seeded">
                    {client === TorrentClientKind.QBITTORRENT && (
                        <ClientLink href="/qbittorrent" icon={<Globe />}>
                            Embedded client
                        </ClientLink>
                    )}
                    {client === TorrentClientKind.TOVARIN && (
                        <ClientLink href="/torrent-client" icon={<Gauge />}>
                            Torrent dashboard
                        </ClientLink>
                    )}
                </PageHeader>
                <ActiveTorrentList
                    hasCategories={client === TorrentClientKind.QBITTORRENT}
                    removesFiles={client === TorrentClientKind.TOVARIN}
                />
            </PageWrapper>
        </>
    )
}

function ClientLink({ href, icon, children }: { href: string; icon: ReactNode; children: ReactNode }) {
    return (
        <AppLink href={href} className={cn(BUTTON_STYLES.root({ intent: "gray-subtle" }), "gap-2 [&>svg]:size-4")}>
            {icon}
            {children}
        </AppLink>
    )
}
