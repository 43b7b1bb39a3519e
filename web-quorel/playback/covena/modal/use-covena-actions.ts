import { useAtomValue } from "jotai"
import {
    useCovenaCreateAndJoinRoom,
    useCovenaCreateWatchParty,
    useCovenaDisconnectFromRoom,
    useCovenaJoinWatchParty,
    useCovenaLeaveWatchParty,
    useCovenaReconnectToHost,
    useCovenaRemoveStaleConnections,
} from "@/core/api/covena"
import { toast } from "@/core/browser/toast"
import { clientIdAtom } from "@/core/socket/socket-state"

const WATCH_PARTY_SETTINGS = { syncThreshold: 3, maxBufferWaitTime: 10 }

/**
 * Returns the actions for connections, cloud rooms and watch parties. A toast shows whether an action succeeded. If it
 * did, the status is requested again.
 */
export function useCovenaActions(requestStatus: () => void) {
    const clientId = useAtomValue(clientIdAtom) ?? ""
    const announce = (kind: "success" | "info", text: string) => () => {
        toast[kind](text)
        requestStatus()
    }

    const reconnect = useCovenaReconnectToHost(announce("success", "Reconnection initiated"))
    const cleanUp = useCovenaRemoveStaleConnections(announce("success", "Stale connections cleaned up"))
    const createRoom = useCovenaCreateAndJoinRoom(announce("success", "Room created successfully"))
    const leaveRoom = useCovenaDisconnectFromRoom(announce("info", "Disconnected from room"))
    const createWatchParty = useCovenaCreateWatchParty(announce("success", "Watch party created"))
    const joinWatchParty = useCovenaJoinWatchParty(announce("info", "Joining watch party"))
    const leaveWatchParty = useCovenaLeaveWatchParty(announce("info", "Leaving watch party"))

    return {
        reconnect: action(reconnect, () => reconnect.mutate({}, explain("Failed to reconnect"))),
        cleanUp: action(cleanUp, () => cleanUp.mutate({}, explain("Failed to cleanup"))),
        createRoom: action(createRoom, () => createRoom.mutate()),
        leaveRoom: action(leaveRoom, () => leaveRoom.mutate(undefined, explain("Failed to disconnect from room"))),
        createWatchParty: action(createWatchParty, () =>
            createWatchParty.mutate({ settings: WATCH_PARTY_SETTINGS }, explain("Failed to create watch party")),
        ),
        joinWatchParty: action(joinWatchParty, () => joinWatchParty.mutate({ clientId })),
        leaveWatchParty: action(leaveWatchParty, () => leaveWatchParty.mutate()),
    }
}

export interface CovenaAction {
    run: () => void
    isPending: boolean
}

const action = ({ isPending }: { isPending: boolean }, run: () => void): CovenaAction => ({ run, isPending })

const explain = (failure: string) => ({ onError: (error: Error) => toast.error(`${failure}: ${error.message}`) })
