import { useAtomValue } from "jotai"
import type { PlaylistServerMessage } from "@/core/records/playlist"
import type { EventQueue } from "@/player/host/event-queue"
import { place } from "@/ui/layout/place"
import { currentPlaylistAtom } from "./playlist-state"
import { useFollowPlaylist } from "./use-follow-playlist"

const RunningPlaylist = place(() => import("./running/running-playlist").then((module) => module.RunningPlaylist))

/** Plays the episodes that the server's playlist requests. The playlist's interface loads when a playlist runs. */
export function PlaylistFollower({ inbox }: { inbox: EventQueue<PlaylistServerMessage> }) {
    useFollowPlaylist(inbox)
    return useAtomValue(currentPlaylistAtom) && <RunningPlaylist />
}
