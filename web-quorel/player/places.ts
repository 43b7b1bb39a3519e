import type { AnimeEntry } from "@/core/records/anime-entry"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { dialogSlot, place } from "@/ui/layout/place"
import { videoCorePreferencesModalOpenAtom } from "./state/player-dialogs"

// Rarely used parts of the player. Their code loads when they are first shown.

export const VideoCorePreferencesModal = dialogSlot<{ isWebPlayer: boolean }>(videoCorePreferencesModalOpenAtom, () =>
    import("./interface/preferences/video-core-preferences-modal").then((module) => module.VideoCorePreferencesModal),
)
export const VideoCoreStatsForNerds = place<{ playbackInfo: VideoCorePlaybackInfo }>(() =>
    import("./interface/stats/video-core-stats-for-nerds").then((module) => module.VideoCoreStatsForNerds),
)

// Components of other features that are mounted inside the player.

/** Shows a playing torrent's progress, seeders and speeds in the control bar. */
export const StreamStatusPill = place<{ isNativePlayerComponent: "control-bar"; show: boolean }>(() =>
    import("@/playback/streams/status/stream-status-pill").then((module) => module.StreamStatusPill),
)
/** Lets the user select a torrent for the episode that should play. */
export const TorrentSearchDrawer = place<{ entry: AnimeEntry }>(() =>
    import("@/torrents/search/torrent-search-drawer").then((module) => module.TorrentSearchDrawer),
)
export const WatchPartyChat = place<{ layout: "videocore" }>(() =>
    import("@/playback/covena/chat/watch-party-chat").then((module) => module.WatchPartyChat),
)
