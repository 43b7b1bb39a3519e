import { useAtomValue } from "jotai"
import type { PlaylistServerMessage } from "@/core/records/playlist"
import type { EventInbox } from "@/player/host/event-inbox"
import { place } from "@/ui/layout/place"
import { currentPlaylistAtom } from "./playlist-state"
import { useFollowPlaylist } from "./use-follow-playlist"

const RunningPlaylist = place(() => import("./running/running-playlist").then((module) => module.RunningPlaylist))

/** Plays what the server's playlist asks for; what is to be seen of it loads once one runs. */
export function PlaylistFollower({ inbox }: { inbox: EventInbox<PlaylistServerMessage> }) {
    useFollowPlaylist(inbox)
    return useAtomValue(currentPlaylistAtom) && <RunningPlaylist />
}
