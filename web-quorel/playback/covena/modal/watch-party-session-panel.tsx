import { LogOut, RadioTower } from "lucide-react"
import { useState } from "react"
import type { WatchPartySession } from "@/core/records/covena"
import { Button } from "@/ui/feedback/button"
import { NamedIconButton } from "@/ui/overlays/named-icon-button"
import { CovenaSection } from "./covena-section"
import { WatchPartyParticipantRow } from "./watch-party-participant-row"

interface WatchPartySessionPanelProps {
    session: WatchPartySession
    isHost: boolean
    isRoom: boolean
    onLeave: () => void
    isLeaving: boolean
}

export function WatchPartySessionPanel({ session, isHost, isRoom, onLeave, isLeaving }: WatchPartySessionPanelProps) {
    const [isPromoting, setPromoting] = useState(false)
    const participants = Object.entries(session.participants ?? {})
    return (
        <CovenaSection
            title="Watch Party"
            actions={
                <>
                    {isHost && !session.isRelayMode && !isRoom && (
                        <NamedIconButton
                            label="Enable relay mode"
                            aria-pressed={isPromoting}
                            intent={isPromoting ? "primary-subtle" : "gray-subtle"}
                            size="sm"
                            icon={<RadioTower className="size-4" />}
                            className={isPromoting ? "motion-safe:animate-pulse" : undefined}
                            onClick={() => setPromoting(!isPromoting)}
                        />
                    )}
                    <Button intent="alert-subtle" size="sm" leftIcon={<LogOut />} loading={isLeaving} onClick={onLeave}>
                        {isLeaving ? "Leaving..." : isHost ? "Stop" : "Leave"}
                    </Button>
                </>
            }
        >
            <h4 className="text-muted text-sm">Participants ({participants.length})</h4>
            <ul className="divide-y rounded-xl border">
                {participants.map(([peerId, participant]) => (
                    <WatchPartyParticipantRow
                        key={peerId}
                        participant={participant}
                        isRelayMode={session.isRelayMode === true}
                        isPromoting={isPromoting}
                    />
                ))}
            </ul>
        </CovenaSection>
    )
}
