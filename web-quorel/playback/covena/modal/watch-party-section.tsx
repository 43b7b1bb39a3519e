import { useCovenaStatus, useWatchPartySession } from "../covena-state"
import type { useCovenaActions } from "./use-covena-actions"
import { WatchPartyCreatePanel } from "./watch-party-create-panel"
import { WatchPartySessionPanel } from "./watch-party-session-panel"

interface WatchPartySectionProps {
    actions: Pick<ReturnType<typeof useCovenaActions>, "createWatchParty" | "joinWatchParty" | "leaveWatchParty">
}

export function WatchPartySection({ actions }: WatchPartySectionProps) {
    const status = useCovenaStatus()
    const { watchPartySession, isHost, isParticipant } = useWatchPartySession()
    const { createWatchParty, joinWatchParty, leaveWatchParty } = actions
    if (watchPartySession && (isHost || isParticipant)) {
        return (
            <WatchPartySessionPanel
                session={watchPartySession}
                isHost={isHost}
                isRoom={status?.connectionMode === "rooms"}
                onLeave={leaveWatchParty.run}
                isLeaving={leaveWatchParty.isPending}
            />
        )
    }
    return (
        <WatchPartyCreatePanel
            isHost={isHost}
            isConnectedToHost={status?.isConnectedToHost === true}
            hasActiveSession={!!watchPartySession}
            onCreateWatchParty={createWatchParty.run}
            isCreating={createWatchParty.isPending}
            onJoinWatchParty={joinWatchParty.run}
            isJoining={joinWatchParty.isPending}
        />
    )
}
