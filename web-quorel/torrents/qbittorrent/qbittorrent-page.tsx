/*
 * Shows the qBittorrent web interface inside the app, below a link that opens it in a browser. The
 * URL is built from the server settings and passes through `useEmbeddableAddress` before the
 * webview gets it. Without a `desktopBridge`, as in a browser, that hook never yields a URL, so
 * the link is all there is.
 */
import { ExternalLink } from "lucide-react"
import type { ServerSettings } from "@/core/records/server-settings"
import { useServerStatus } from "@/core/state/server-status"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { PageHeader } from "@/ui/layout/page-header"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { useEmbeddableAddress } from "./use-embeddable-address"

/** A string, because React would omit a boolean here, although its types expect one. */
const ALLOW_POPUPS: object = { allowpopups: "true" }

/** The embedded web interface of the server's qBittorrent. */
export function QbittorrentPage() {
    const settings = useServerStatus()?.settings
    // Nothing is rendered until the server status has arrived with its settings.
    return settings && <EmbeddedClient address={addressOf(settings)} />
}

const addressOf = ({ torrent }: ServerSettings) =>
    torrent ? `http://${torrent.qbittorrentHost}:${torrent.qbittorrentPort}` : ""

function EmbeddedClient({ address }: { address: string }) {
    // May lag behind `address` after a settings change, so the link uses `address` directly.
    const source = useEmbeddableAddress(address)
    return (
        <PageWrapper className="space-y-stack px-gutter pt-4 pb-16">
            <PageHeader title="qBittorrent" description="Access the embedded qBittorrent client Web UI.">
                <a
                    href={address}
                    target="_blank"
                    rel="noopener noreferrer"
                    className={cn(BUTTON_STYLES.root({ intent: "gray-subtle" }), "gap-2 [&>svg]:size-4")}
                >
                    <ExternalLink aria-hidden="true" />
                    Open in browser
                </a>
            </PageHeader>
            <div className="h-[calc(100dvh-16rem)] overflow-hidden rounded-xl border">
                {source && <webview src={source} {...ALLOW_POPUPS} className="flex size-full" />}
            </div>
        </PageWrapper>
    )
}
