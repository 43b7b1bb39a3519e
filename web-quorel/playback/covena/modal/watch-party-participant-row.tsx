import type { WatchPartyParticipant } from "@/core/records/covena"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import { Badge } from "@/ui/feedback/badge"
import { Button } from "@/ui/feedback/button"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { Tooltip } from "@/ui/overlays/tooltip"
import { useWatchPartySession } from "../covena-state"

interface WatchPartyParticipantRowProps {
    participant: WatchPartyParticipant
    isRelayMode: boolean
    /** True while the host selects which guest becomes the relay origin. */
    isPromoting: boolean
}

export function WatchPartyParticipantRow({ participant, isRelayMode, isPromoting }: WatchPartyParticipantRowProps) {
    const { id, username, isHost, isRelayOrigin, bufferHealth, latency, isBuffering } = participant
    const { currentUserPeerId } = useWatchPartySession()
    const { sendMessage } = useWebsocketSender()
    const isMe = !!id && id === currentUserPeerId
    return (
        <li className="flex min-h-12 flex-wrap items-center gap-x-4 gap-y-1.5 px-4 py-2 text-sm">
            <div className="flex min-w-0 grow flex-wrap items-center gap-2">
                <span className="wrap-anywhere font-medium">
                    {username}
                    {isMe && " (me)"}
                </span>
                {isRelayMode && isHost && <Badge size="sm">Relay</Badge>}
                {isHost && <Badge size="sm">Host</Badge>}
                {isRelayOrigin && (
                    <Badge size="sm" intent="primary">
                        Origin
                    </Badge>
                )}
                {isPromoting && !isRelayMode && !isHost && !isRelayOrigin && (
                    <Button
                        size="xs"
                        intent="primary-subtle"
                        onClick={() =>
                            sendMessage({ type: "covena-watch-party-enable-relay-mode", payload: { peerId: id ?? "" } })
                        }
                    >
                        Promote to origin
                    </Button>
                )}
            </div>
            <div className="flex items-center gap-3 text-muted text-xs tabular-nums">
                {!isHost && typeof bufferHealth === "number" && <BufferHealth value={bufferHealth} />}
                {!!latency && latency > 0 && <span>{latency}ms</span>}
                {isBuffering && (
                    <Badge size="sm" intent="warning">
                        Buffering
                    </Badge>
                )}
            </div>
        </li>
    )
}

/** `value` is a fraction. It's above 1 if the peer has buffered more than it needs. */
function BufferHealth({ value }: { value: number }) {
    const percentage = value * 100
    return (
        <Tooltip
            trigger={
                <span className="flex items-center gap-2">
                    Buffer
                    <ProgressBar
                        size="xs"
                        className="w-12"
                        aria-label="Buffer"
                        value={Math.min(Math.max(percentage, 0), 100)}
                    />
                    {Math.round(percentage)}%
                </span>
            }
        >
            Synchronization buffer health
        </Tooltip>
    )
}
