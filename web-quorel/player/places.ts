import type { AnimeEntry } from "@/core/records/anime-entry"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { dialogPlace, place } from "@/ui/layout/place"
import { videoCorePreferencesModalOpenAtom } from "./state/player-dialogs"

// Parts of the player that most playbacks never show.

export const VideoCorePreferencesModal = dialogPlace<{ isWebPlayer: boolean }>(videoCorePreferencesModalOpenAtom, () =>
    import("./interface/preferences/video-core-preferences-modal").then((module) => module.VideoCorePreferencesModal),
)
export const VideoCoreStatsForNerds = place<{ playbackInfo: VideoCorePlaybackInfo }>(() =>
    import("./interface/stats/video-core-stats-for-nerds").then((module) => module.VideoCoreStatsForNerds),
)

// What other features show inside the player.

/** What a stream is waiting for. */
export const StreamStatusPill = place<{ isNativePlayerComponent: "control-bar"; show: boolean }>(() =>
    import("@/playback/streams/status/stream-status-pill").then((module) => module.StreamStatusPill),
)
/** For an episode that has to be found first. */
export const TorrentSearchDrawer = place<{ entry: AnimeEntry }>(() =>
    import("@/torrents/search/torrent-search-drawer").then((module) => module.TorrentSearchDrawer),
)
export const WatchPartyChat = place<{ layout: "videocore" }>(() =>
    import("@/playback/covena/chat/watch-party-chat").then((module) => module.WatchPartyChat),
)
