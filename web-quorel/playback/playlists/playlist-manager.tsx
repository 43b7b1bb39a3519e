/*
 * Connects the playlist's socket messages to code that loads on demand. Each message that isn't
 * empty goes into a queue, and the follower gets that queue once it has loaded.
 */
import { useState } from "react"
import type { PlaylistServerMessage } from "@/core/records/playlist"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { EventQueue } from "@/player/host/event-queue"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { place } from "@/ui/layout/place"
import { VideoRequesterContext } from "../streams/video-requester"

const PlaylistFollower = place<{ inbox: EventQueue<PlaylistServerMessage> }>(() =>
    import("./playlist-follower").then((module) => module.PlaylistFollower),
)

/** Receives the server's playlist events as soon as the page opens. The code that handles them loads later. */
export function PlaylistManager() {
    // The initializer runs once per mounted manager, so messages received before the follower
    // loads are in the same queue that it gets later.
    const [inbox] = useState(() => new EventQueue<PlaylistServerMessage>())
    useWebsocketMessageListener({
        type: "playlist",
        onMessage: useLatestCallback((message) => message && inbox.put(message)),
    })
    return (
        <VideoRequesterContext value="program">
            <PlaylistFollower inbox={inbox} />
        </VideoRequesterContext>
    )
}
