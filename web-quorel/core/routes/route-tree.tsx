/*
 * Declares the client's pages and joins them into the tree that a router is created from. Each
 * route names its parent through `getParentRoute`, and the `addChildren` calls at the end must
 * repeat the same nesting. A new page needs both steps, because a route that isn't listed there is
 * never matched. Nearly all page components are lazy, so their code is fetched separately when a
 * page is first loaded or preloaded. Pages under `MainRoute` appear inside its layout, while the
 * others sit directly in the root layout.
 */
import type { QueryClient } from "@tanstack/react-query"
import { createRootRouteWithContext, createRoute, lazyRouteComponent, Outlet } from "@tanstack/react-router"
import { ClientErrorFallback } from "@/ui/feedback/client-error-fallback"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { MediaEntryPageLoadingDisplay } from "@/ui/layout/media-entry-page-loading-display"
import type { appStore } from "../state/app-store"
import { CustomBackgroundImage } from "../views/custom-background-image"
import { RootLayout } from "../views/root-layout"
import { RootNotFound } from "../views/root-not-found"
import { choiceParameter, numberParameter, searchSchema, textParameter } from "./search-schema"

/**
 * The values that each router has to pass as `context`. The store is imported only as a type, so
 * this module doesn't load it at runtime.
 */
interface RouteContext {
    queryClient: QueryClient
    store: typeof appStore
}

/**
 * The first call only fixes the context type, and the second one takes the options. That is why
 * there are two pairs of parentheses.
 */
const RootRoute = createRootRouteWithContext<RouteContext>()({
    // `Outlet` is where the matched child route renders. Without it, the address would change but
    // no page would appear. The layout and the background stay mounted when the user moves between
    // pages.
    component: () => (
        <RootLayout>
            <CustomBackgroundImage />
            <Outlet />
        </RootLayout>
    ),
    // Appears only if loading takes longer than `pendingMs`. A load of 120 ms shows no loading
    // screen, while one of 300 ms shows it for about the last 100 ms.
    pendingComponent: () => <LoadingScreen />,
    pendingMs: 200,
    // No other route here has an `errorComponent`, so errors thrown by pages also end up here. The
    // fallback then replaces the whole root component including `RootLayout`, which is why it
    // brings its own `main` element.
    errorComponent: ({ error, reset }) => (
        <main>
            <ClientErrorFallback error={error} resetErrorBoundary={reset} />
        </main>
    ),
    notFoundComponent: RootNotFound,
})

/**
 * Not lazy, because the root route needs `LoadingScreen` anyway. Navigations to or from this path
 * and the crash page have no view transition, because both paths start with "/splashscreen".
 */
const SplashscreenIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/splashscreen/",
    component: () => <LoadingScreen />,
})

/**
 * The second argument of `lazyRouteComponent` is the name of the export to render. If the page
 * component is renamed, this string has to change too.
 */
const SplashscreenCrashIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/splashscreen/crash/",
    component: lazyRouteComponent(() => import("../views/crash-screen-page"), "CrashScreenPage"),
})

/**
 * A child of the root and not of `MainRoute`, so the main layout can't put one of its other
 * screens in place of this page.
 */
const PublicAuthIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/public/auth",
    component: lazyRouteComponent(() => import("../views/server-password-page"), "ServerPasswordPage"),
})

const DocsIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/docs",
    component: lazyRouteComponent(() => import("@/diagnostics/api-docs/api-docs-page"), "ApiDocsPage"),
})

const IssueReportIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/issue-report",
    component: lazyRouteComponent(
        () => import("@/diagnostics/report/issue-report-viewer-page"),
        "IssueReportViewerPage",
    ),
})

const ScanLogViewerIndexRoute = createRoute({
    getParentRoute: () => RootRoute,
    path: "/scan-log-viewer",
    component: lazyRouteComponent(() => import("@/diagnostics/scan-log/scan-log-analyzer-page"), "ScanLogAnalyzerPage"),
})

/**
 * The layout of all pages with a sidebar. Depending on the server's status, it shows another screen instead, such as
 * the setup wizard.
 */
const MainRoute = createRoute({
    // Has an `id` instead of a `path`, so it wraps its children without adding to their addresses.
    // The entry page is at "/entry", not at "/_main/entry".
    getParentRoute: () => RootRoute,
    id: "_main",
    component: lazyRouteComponent(() => import("@/shell/main-layout-route"), "MainLayoutRoute"),
})

/**
 * The placeholder appears only after 250 ms, so a home page that loads faster opens without a
 * flash of it.
 */
const MainIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/",
    component: lazyRouteComponent(() => import("@/library/home/home-screen"), "HomeScreen"),
    pendingComponent: MediaEntryPageLoadingDisplay,
    pendingMs: 250,
})

/**
 * With `pendingMs` at 0, the placeholder appears as soon as the page has to wait, unlike on the
 * home page. The `id` parameter also decides about scrolling: going from "/entry?id=1" to
 * "/entry?id=2" scrolls to the top, but a change of `tab` alone doesn't.
 */
const MainEntryIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/entry",
    validateSearch: searchSchema({ id: numberParameter, tab: textParameter }),
    component: lazyRouteComponent(() => import("@/entry/page/anime-entry-page"), "AnimeEntryPage"),
    pendingComponent: MediaEntryPageLoadingDisplay,
    pendingMs: 0,
})

const MainScheduleIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/schedule",
    component: lazyRouteComponent(() => import("@/discover/schedule/schedule-page"), "SchedulePage"),
})

const MainMangaIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/manga",
    component: lazyRouteComponent(() => import("@/manga/library/manga-library-page"), "MangaLibraryPage"),
    pendingComponent: MediaEntryPageLoadingDisplay,
    pendingMs: 250,
})

const MainMangaEntryIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/manga/entry",
    validateSearch: searchSchema({ id: numberParameter }),
    component: lazyRouteComponent(() => import("@/manga/entry/manga-entry-page"), "MangaEntryPage"),
    pendingComponent: MediaEntryPageLoadingDisplay,
    pendingMs: 0,
})

/**
 * The tab is a search parameter and not part of the path. Going from "?tab=ui" to "?tab=manga"
 * therefore runs a view transition but keeps the scroll position.
 */
const MainSettingsIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/settings",
    validateSearch: searchSchema({ tab: textParameter }),
    component: lazyRouteComponent(() => import("@/settings/frame/settings-page"), "SettingsPage"),
})

const MainSearchIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/search",
    component: lazyRouteComponent(() => import("@/discover/search/advanced-search-page"), "AdvancedSearchPage"),
})

const MainListsIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/lists",
    component: lazyRouteComponent(() => import("@/discover/lists/anilist-lists-page"), "AnilistListsPage"),
})

/**
 * Unlike the tabs of other pages, `type` is declared as a choice of three values and not as free
 * text.
 */
const MainDiscoverIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/discover",
    validateSearch: searchSchema({ type: choiceParameter("anime", "schedule", "manga") }),
    component: lazyRouteComponent(() => import("@/discover/page/discover-page"), "DiscoverPage"),
})

/**
 * `PATHS_WITHOUT_TRANSITION` contains this path. If it changes here, it has to change there too,
 * or the page will get view transitions.
 */
const MainMediastreamIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/mediastream",
    validateSearch: searchSchema({ id: numberParameter }),
    component: lazyRouteComponent(() => import("@/playback/media-stream/mediastream-page"), "MediastreamPage"),
})

/**
 * Doesn't start with "/mediastream", so unlike that page it keeps its view transitions.
 */
const MainMedialinksIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/medialinks",
    validateSearch: searchSchema({ id: numberParameter }),
    component: lazyRouteComponent(() => import("@/playback/start/medialinks-page"), "MedialinksPage"),
})

const MainScanSummariesIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/scan-summaries",
    component: lazyRouteComponent(
        () => import("@/local-files/scan-summaries/scan-summaries-page"),
        "ScanSummariesPage",
    ),
})

const MainSyncIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/sync",
    component: lazyRouteComponent(() => import("@/local-files/offline/sync/offline-media-page"), "OfflineMediaPage"),
})

const MainAutoDownloaderIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/auto-downloader",
    component: lazyRouteComponent(
        () => import("@/torrents/auto-downloader/auto-downloader-page"),
        "AutoDownloaderPage",
    ),
})

const MainTorrentListIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/torrent-list",
    component: lazyRouteComponent(() => import("@/torrents/client/list/torrent-list-page"), "TorrentListPage"),
})

const MainDebridIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/debrid",
    component: lazyRouteComponent(() => import("@/torrents/debrid/debrid-page"), "DebridPage"),
})

const MainQbittorrentIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/qbittorrent",
    component: lazyRouteComponent(() => import("@/torrents/qbittorrent/qbittorrent-page"), "QbittorrentPage"),
})

const MainTorrentClientIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/torrent-client",
    component: lazyRouteComponent(() => import("@/torrents/client/dashboard/torrent-client-page"), "TorrentClientPage"),
})

/**
 * The other offline pages are siblings of this route, not children. "/offline/manga" therefore
 * shows only its own page, and this component needs no `Outlet`.
 */
const MainOfflineIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/offline",
    component: lazyRouteComponent(
        () => import("@/local-files/offline/pages/offline-anime-library-page"),
        "OfflineAnimeLibraryPage",
    ),
})

const MainOfflineMangaIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/offline/manga",
    component: lazyRouteComponent(
        () => import("@/local-files/offline/pages/offline-manga-library-page"),
        "OfflineMangaLibraryPage",
    ),
})

/**
 * The path tells anime and manga apart, and `id` only selects the entry.
 */
const MainOfflineEntryAnimeIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/offline/entry/anime",
    validateSearch: searchSchema({ id: numberParameter }),
    component: lazyRouteComponent(
        () => import("@/local-files/offline/pages/offline-anime-entry-page"),
        "OfflineAnimeEntryPage",
    ),
})

const MainOfflineEntryMangaIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/offline/entry/manga",
    validateSearch: searchSchema({ id: numberParameter }),
    component: lazyRouteComponent(
        () => import("@/local-files/offline/pages/offline-manga-entry-page"),
        "OfflineMangaEntryPage",
    ),
})

const MainAuthCallbackIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/auth/callback",
    component: lazyRouteComponent(() => import("../views/auth-callback-page"), "AuthCallbackPage"),
})

const MainTestRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/test",
    component: lazyRouteComponent(() => import("@/ui/showcase/kit-showcase-page"), "KitShowcasePage"),
})

/**
 * An error thrown while this page renders reaches the `errorComponent` of `RootRoute`, because
 * neither this route nor `MainRoute` has one.
 */
const MainErrorTestRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/error-test",
    component: lazyRouteComponent(() => import("@/ui/showcase/error-test-page"), "ErrorTestPage"),
})

/**
 * Here `id` is text, while the entry pages take a number. The path is also listed in
 * `PATHS_WITHOUT_TRANSITION` and must stay the same in both places.
 */
const MainWebviewIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/webview",
    validateSearch: searchSchema({ id: textParameter }),
    component: lazyRouteComponent(() => import("@/extensions/plugins/webview/webview-page"), "WebviewPage"),
})

const MainExtensionsIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/extensions",
    validateSearch: searchSchema({ tab: textParameter, type: textParameter }),
    component: lazyRouteComponent(() => import("@/extensions/page/extensions-page"), "ExtensionsPage"),
})

/**
 * Repeats the full path because its parent is `MainRoute`. As a child of the "/extensions" route,
 * it would render inside that page's component.
 */
const MainExtensionsPlaygroundIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/extensions/playground",
    component: lazyRouteComponent(
        () => import("@/extensions/playground/extension-playground-page"),
        "ExtensionPlaygroundPage",
    ),
})

const MainCustomSourcesIndexRoute = createRoute({
    getParentRoute: () => MainRoute,
    path: "/custom-sources",
    validateSearch: searchSchema({ provider: textParameter }),
    component: lazyRouteComponent(() => import("@/extensions/custom-sources/custom-sources-page"), "CustomSourcesPage"),
})

/**
 * The order within the lists doesn't matter, because the router ranks routes by how specific their
 * paths are. The inner `addChildren` call is what puts pages into the main layout.
 */
export const routeTree = RootRoute.addChildren([
    SplashscreenIndexRoute,
    SplashscreenCrashIndexRoute,
    PublicAuthIndexRoute,
    DocsIndexRoute,
    IssueReportIndexRoute,
    ScanLogViewerIndexRoute,
    MainRoute.addChildren([
        MainIndexRoute,
        MainEntryIndexRoute,
        MainScheduleIndexRoute,
        MainMangaIndexRoute,
        MainMangaEntryIndexRoute,
        MainSettingsIndexRoute,
        MainSearchIndexRoute,
        MainListsIndexRoute,
        MainDiscoverIndexRoute,
        MainMediastreamIndexRoute,
        MainMedialinksIndexRoute,
        MainScanSummariesIndexRoute,
        MainSyncIndexRoute,
        MainAutoDownloaderIndexRoute,
        MainTorrentListIndexRoute,
        MainDebridIndexRoute,
        MainQbittorrentIndexRoute,
        MainTorrentClientIndexRoute,
        MainOfflineIndexRoute,
        MainOfflineMangaIndexRoute,
        MainOfflineEntryAnimeIndexRoute,
        MainOfflineEntryMangaIndexRoute,
        MainAuthCallbackIndexRoute,
        MainWebviewIndexRoute,
        MainExtensionsIndexRoute,
        MainExtensionsPlaygroundIndexRoute,
        MainCustomSourcesIndexRoute,
        MainTestRoute,
        MainErrorTestRoute,
    ]),
])
