import type { ServerStatus } from "@/core/records/server-status"
import { anilistLoginModalOpenAtom } from "@/core/state/anilist-login-modal"
import { issueRecorderOpenAtom } from "@/diagnostics/recorder/issue-recorder-state"
import { listEntryDialogAtom } from "@/entry/media/list-entry-dialog-state"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { shouldLoadPluginTrayAtom } from "@/extensions/plugins/tray/should-load-plugin-tray"
import { libraryExplorerOpenAtom } from "@/local-files/library-explorer-state"
import { chapterDownloadsModalOpenAtom } from "@/manga/downloads/chapter-downloads-modal-state"
import { isInWatchPartyAtom } from "@/playback/covena/covena-state"
import { playlistsModalOpenAtom } from "@/playback/playlists/use-playlist-editor-manager"
import { streamStatusPillShownAtom, torrentstreamLoadedAtom } from "@/playback/streams/stream-state"
import { dialogSlot, place, screenSlot, slotWhen } from "@/ui/layout/place"
import type { AnnouncementViewsProps } from "./announcements/announcement-views"
import { shouldLoadTopMenuAtom } from "./navigation/should-load-top-menu"
import { signOutDialogOpenAtom } from "./navigation/sign-out-dialog-open"
import { changelogTourDueAtom } from "./tours/changelog-tour-due"
import { tourActiveAtom } from "./tours/tour-state"

// Components that most sessions never show.

export const GettingStartedWizard = screenSlot<{ status: ServerStatus }>(() =>
    import("./wizard/getting-started-wizard").then((module) => module.GettingStartedWizard),
)

export const WelcomeScreen = screenSlot(() => import("./wizard/welcome-screen").then((module) => module.WelcomeScreen))

export const AnilistLoginModal = dialogSlot(anilistLoginModalOpenAtom, () =>
    import("./anilist-login-modal").then((module) => module.AnilistLoginModal),
)

// Components of the online layout.

export const LibraryScannerModal = place(() =>
    import("@/local-files/library-scanner-modal").then((module) => module.LibraryScannerModal),
)
export const PlaylistsModal = dialogSlot(playlistsModalOpenAtom, () =>
    import("./playlists/playlists-modal").then((module) => module.PlaylistsModal),
)
export const ChapterDownloadsModal = dialogSlot(chapterDownloadsModalOpenAtom, () =>
    import("@/manga/downloads/chapter-downloads-modal").then((module) => module.ChapterDownloadsModal),
)
export const StreamStatusPill = slotWhen(streamStatusPillShownAtom, () =>
    import("@/playback/streams/status/stream-status-pill").then((module) => module.StreamStatusPill),
)
export const TorrentstreamPreloadNextListener = slotWhen(torrentstreamLoadedAtom, () =>
    import("@/playback/streams/use-torrentstream-preload-next-listener").then(
        (module) => module.TorrentstreamPreloadNextListener,
    ),
)
export const MediaPreviewModal = dialogSlot(mediaPreviewModalAtom, () =>
    import("@/entry/preview/media-preview-modal").then((module) => module.MediaPreviewModal),
)
export const CovenaManagerModal = place(() =>
    import("@/playback/covena/covena-manager-modal").then((module) => module.CovenaManagerModal),
)
export const WatchPartyChatListener = place(() =>
    import("@/playback/covena/chat/watch-party-chat-listener").then((module) => module.WatchPartyChatListener),
)
export const WatchPartyChat = slotWhen(isInWatchPartyAtom, () =>
    import("@/playback/covena/chat/watch-party-chat").then((module) => module.WatchPartyChat),
)
export const AnnouncementViews = place<AnnouncementViewsProps>(() =>
    import("./announcements/announcement-views").then((module) => module.AnnouncementViews),
)
export const LibraryExplorerDrawer = dialogSlot(libraryExplorerOpenAtom, () =>
    import("@/local-files/explorer/library-explorer-drawer").then((module) => module.LibraryExplorerDrawer),
)
export const ChangelogTourStart = slotWhen(changelogTourDueAtom, () =>
    import("./tours/changelog/changelog-tour-start").then((module) => module.ChangelogTourStart),
)
export const TourOverlay = slotWhen(tourActiveAtom, () =>
    import("./tours/tour-overlay").then((module) => module.TourOverlay),
)

// Components of both the online and the offline layout.

export const ListEntryDialog = dialogSlot(listEntryDialogAtom, () =>
    import("@/entry/cards/list-entry-dialog").then((module) => module.ListEntryDialog),
)
export const PlaybackProgressTrackingModal = place(() =>
    import("@/playback/tracking/playback-progress-tracking-modal").then(
        (module) => module.PlaybackProgressTrackingModal,
    ),
)
export const ManualProgressTrackingModal = place(() =>
    import("@/playback/tracking/manual-progress-tracking-modal").then((module) => module.ManualProgressTrackingModal),
)
export const IssueRecorder = dialogSlot(issueRecorderOpenAtom, () =>
    import("@/diagnostics/recorder/issue-recorder").then((module) => module.IssueRecorder),
)
export const PluginScreenBridge = place(() =>
    import("@/extensions/plugins/screen/plugin-screen-bridge").then((module) => module.PluginScreenBridge),
)

// Components in the sidebar and the top bar.

export const PlaybackProgressTrackingButton = place<{ asSidebarButton?: boolean }>(() =>
    import("@/playback/tracking/progress-tracking-button").then((module) => module.PlaybackProgressTrackingButton),
)
export const ManualProgressTrackingButton = place<{ asSidebarButton?: boolean }>(() =>
    import("@/playback/tracking/progress-tracking-button").then((module) => module.ManualProgressTrackingButton),
)
export const PluginTrayManager = slotWhen<{ place: "top" | "sidebar" }>(shouldLoadPluginTrayAtom, () =>
    import("@/extensions/plugins/tray/plugin-tray-manager").then((module) => module.PluginTrayManager),
)
export const SignOutDialog = dialogSlot(signOutDialogOpenAtom, () =>
    import("./navigation/sign-out-dialog").then((module) => module.SignOutDialog),
)
/** Used only in browsers, because the desktop application has its own update dialog. */
export const UpdateModal = place<{ collapsed: boolean }>(() =>
    import("./update/update-modal").then((module) => module.UpdateModal),
)
export const TopMenu = slotWhen(shouldLoadTopMenuAtom, () =>
    import("./navigation/top-menu").then((module) => module.TopMenu),
)
export const OfflineTopMenu = slotWhen(shouldLoadTopMenuAtom, () =>
    import("./navigation/top-menu").then((module) => module.OfflineTopMenu),
)
