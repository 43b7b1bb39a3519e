/*
 * Composes the frame around an online page. Listeners, dialogs, notices and the player are mounted
 * as siblings of `PageFrame`, which receives the sidebar and the page. Apart from the webview
 * slot's name, the siblings get no props here, so they have to obtain their data and their open
 * state elsewhere. Because they aren't descendants of the page, their state and subscriptions
 * survive when another page takes its place.
 */
import type { ReactNode } from "react"
import { PluginWebviewSlot } from "@/extensions/places"
import { PlaylistManager } from "@/playback/playlists/playlist-manager"
import { StreamStateListener } from "@/playback/streams/status/stream-state-listener"
import { Announcements } from "./announcements/announcements"
import { GlobalEventListeners } from "./listeners/global-event-listeners"
import { MangaPreferencesSync } from "./listeners/manga-preferences-sync"
import { MangaSourceRefreshListener } from "./listeners/manga-source-refresh-listener"
import { IndefiniteLoader } from "./loaders/indefinite-loader"
import { RateLimitLoader } from "./loaders/rate-limit-loader"
import { MainSidebarContainer } from "./navigation/main-sidebar-container"
import { ErrorExplainer } from "./notices/error-explainer"
import { LibraryWatcherNotice } from "./notices/library-watcher-notice"
import { ScanProgressBar } from "./notices/scan-progress-bar"
import { PageFrame } from "./page-frame"
import { TovCommand } from "./palette/tov-command"
import {
    ChapterDownloadsModal,
    CovenaManagerModal,
    LibraryExplorerDrawer,
    LibraryScannerModal,
    ListEntryDialog,
    ManualProgressTrackingModal,
    MediaPreviewModal,
    PlaybackProgressTrackingModal,
    PlaylistsModal,
    PluginScreenBridge,
    StreamStatusPill,
    TorrentstreamPreloadNextListener,
    WatchPartyChat,
    WatchPartyChatListener,
} from "./places"
import { PlayerHost } from "./player-host"

/**
 * Shows the current page with the sidebar, global dialogs, notices and the player. Navigation replaces only `children`.
 */
export function MainLayout({ children }: { children: ReactNode }) {
    // The order of these entries has an effect even where nothing is visible. In one commit, React
    // runs the effects of siblings from first to last, and those of children before their parents'
    // own. The effects of a page that is ready inside `PageFrame` therefore run before those of
    // `GlobalEventListeners`. Moving an entry changes when its mount effects run relative to the
    // others.
    return (
        <>
            <MangaPreferencesSync />
            <MangaSourceRefreshListener />
            <StreamStateListener />
            <ScanProgressBar />
            <LibraryWatcherNotice />
            <LibraryScannerModal />
            <PlaylistsModal />
            <PlaylistManager />
            <ChapterDownloadsModal />
            <StreamStatusPill />
            <TorrentstreamPreloadNextListener />
            <MediaPreviewModal />
            <ListEntryDialog />
            <PlaybackProgressTrackingModal />
            <ManualProgressTrackingModal />
            <ErrorExplainer />
            <TovCommand />
            <PluginScreenBridge />
            <PlayerHost />
            <CovenaManagerModal />
            <WatchPartyChatListener />
            <WatchPartyChat />
            <IndefiniteLoader />
            <RateLimitLoader />
            <Announcements />
            <LibraryExplorerDrawer />
            <PluginWebviewSlot slot="fixed" />
            <PageFrame sidebar={<MainSidebarContainer />}>{children}</PageFrame>
            {/* Keep this last, so that the page's requests are sent before those for shared data. */}
            <GlobalEventListeners />
        </>
    )
}
