import { Unplug } from "lucide-react"
import { useCovenaRoomsAvailable } from "@/core/api/covena"
import type { CovenaStatus } from "@/core/records/covena"
import { Badge } from "@/ui/feedback/badge"
import { Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { CloudRoom } from "./cloud-room"
import { CloudRoomOffer } from "./cloud-room-offer"
import { CovenaSection } from "./covena-section"
import type { useCovenaActions } from "./use-covena-actions"

interface CovenaHostSectionProps {
    status: CovenaStatus
    actions: ReturnType<typeof useCovenaActions>
}

/** Shows either the host's direct connections or its cloud room, depending on the connection mode. */
export function CovenaHostSection({ status, actions: { cleanUp, createRoom, leaveRoom } }: CovenaHostSectionProps) {
    const { connectionMode, currentRoom, currentWatchPartySession: watchParty } = status
    const { data: areRoomsAvailable } = useCovenaRoomsAvailable()
    const isDirect = connectionMode === "direct"
    return (
        <>
            <div className="flex flex-wrap items-center justify-between gap-3">
                <Badge size="lg" intent="success">
                    Currently hosting
                </Badge>
                <Button
                    intent="gray-subtle"
                    size="sm"
                    leftIcon={<Unplug />}
                    loading={cleanUp.isPending}
                    onClick={cleanUp.run}
                >
                    {cleanUp.isPending ? "Cleaning up..." : "Remove stale connections"}
                </Button>
            </div>
            {connectionMode === "rooms" && currentRoom && <CloudRoom room={currentRoom} leave={leaveRoom} />}
            {isDirect && areRoomsAvailable && (!watchParty || watchParty.isRoom) && (
                <CloudRoomOffer create={createRoom} />
            )}
            {isDirect && <DirectConnections peers={status.connectedPeers ?? []} />}
        </>
    )
}

function DirectConnections({ peers }: { peers: string[] }) {
    return (
        <CovenaSection title={`Direct connections (${peers.length})`}>
            {peers.length > 0 ? (
                <ul className="max-h-48 divide-y overflow-y-auto rounded-xl border text-sm">
                    {peers.map((peer, index) => (
                        // biome-ignore lint/suspicious/noArrayIndexKey: two peers may have the same name
                        <li key={index} className="wrap-anywhere px-4 py-2.5">
                            {peer}
                        </li>
                    ))}
                </ul>
            ) : (
                <EmptyNote className="py-5">No connected peers</EmptyNote>
            )}
        </CovenaSection>
    )
}
