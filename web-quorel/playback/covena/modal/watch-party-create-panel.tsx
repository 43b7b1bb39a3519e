import { Button } from "@/ui/feedback/button"
import { CovenaSection } from "./covena-section"

interface WatchPartyCreatePanelProps {
    isHost: boolean
    isConnectedToHost: boolean
    /** Whether there's a watch party that the user hasn't joined. */
    hasActiveSession: boolean
    onCreateWatchParty: () => void
    onJoinWatchParty: () => void
    isCreating: boolean
    isJoining: boolean
}

/** Lets the user create or join a watch party. */
export function WatchPartyCreatePanel(props: WatchPartyCreatePanelProps) {
    return (
        <CovenaSection title="Watch Party">
            <WayIn {...props} />
        </CovenaSection>
    )
}

function WayIn({
    isHost,
    isConnectedToHost,
    hasActiveSession,
    onCreateWatchParty,
    onJoinWatchParty,
    isCreating,
    isJoining,
}: WatchPartyCreatePanelProps) {
    if (isHost) {
        return (
            <Button loading={isCreating} onClick={onCreateWatchParty}>
                {isCreating ? "Creating..." : "Create Watch Party"}
            </Button>
        )
    }
    if (!isConnectedToHost) return <Note>Connect to a host to join a watch party</Note>
    if (!hasActiveSession) return <Note>No active watch party</Note>
    return (
        <>
            <Note>There's an active watch party! Join to watch content together in sync.</Note>
            <Button loading={isJoining} onClick={onJoinWatchParty}>
                {isJoining ? "Joining..." : "Join Watch Party"}
            </Button>
        </>
    )
}

function Note({ children }: { children: string }) {
    return <p className="text-muted-highlight text-sm">{children}</p>
}
