/*
 * Lists the steps of the 3.10.0 tour, from the opening to the bug fixes. Steps about a setting
 * spread in a fragment that opens the settings page and selects the tab before the target is
 * sought. The step about the logs is skipped without the desktop bridge, and then its tab isn't
 * selected either: a browser goes from index 4 to 6.
 */
import { bugFixesStep, type ChangelogTour, desktopOnly, onSettingsTab, openingStep } from "./changelog-steps"

/**
 * The steps reach their pages through route, so the openPage argument isn't needed here.
 */
export const tour3_10_0: ChangelogTour = () => [
    openingStep("3.10.0", "Let's take a look at the biggest additions in this release."),
    {
        id: "manga-source-refresh",
        title: "Manga Source Refresh",
        route: "/manga",
        content: "Refreshing the sources of your manga works better.",
    },
    {
        id: "torrent-availability",
        title: "Torrent Availability",
        target: "[data-settings-show-torrent-availability]",
        ...onSettingsTab("torrent"),
        popoverWidth: 460,
        content: "Missing episodes can now show a badge when there is a torrent for them.",
    },
    {
        id: "online-streaming",
        title: "Online Streaming",
        route: "/",
        content: "Online streaming has become more reliable.",
    },
    {
        id: "plugin-tray-badges",
        title: "Plugin Tray Badges",
        route: "/",
        content: "The main tray icon now counts the badges of your plugins' trays.",
    },
    {
        id: "mpvcore-logs",
        title: "Export MpvCore Logs",
        target: "[data-tab-trigger='playback']",
        ...onSettingsTab("playback"),
        ...desktopOnly,
        popoverWidth: 460,
        content: "The logs of the native player can now be exported.",
    },
    bugFixesStep("There are fixes to manga, online streaming and the native player."),
]
