import type { CovenaStatus } from "@/core/records/covena"
import { Badge } from "@/ui/feedback/badge"
import { CovenaSection } from "./covena-section"

/** Shows which host this server is connected to, and how. */
export function CovenaPeerSection({ host }: { host: CovenaStatus["hostConnectionStatus"] }) {
    return (
        <CovenaSection title="Host connection">
            <dl className="divide-y rounded-xl border text-sm *:flex *:min-h-11 *:items-center *:justify-between *:gap-4 *:px-4 *:py-2">
                <div>
                    <dt className="text-muted">Host</dt>
                    <dd className="wrap-anywhere text-right font-medium">{host?.username || "Unknown"}</dd>
                </div>
                <div>
                    <dt className="text-muted">Connection Mode</dt>
                    <dd>
                        <Badge>{host?.connectionMode === "rooms" ? "Cloud Room" : "Direct"}</Badge>
                    </dd>
                </div>
            </dl>
        </CovenaSection>
    )
}
