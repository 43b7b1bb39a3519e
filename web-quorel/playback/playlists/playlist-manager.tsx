import { useAtomValue } from "jotai"
import { place } from "@/ui/layout/place"
import { currentPlaylistAtom } from "./playlist-state"
import { usePlaylistListener } from "./use-playlist-listener"

const RunningPlaylist = place(() => import("./running/running-playlist").then((module) => module.RunningPlaylist))

/** Plays what the server's playlist asks for, from the start; what is to be seen of it loads once one runs. */
export function PlaylistManager() {
    usePlaylistListener()
    return useAtomValue(currentPlaylistAtom) && <RunningPlaylist />
}
