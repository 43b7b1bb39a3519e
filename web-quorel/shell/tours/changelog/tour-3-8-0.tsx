/*
 * Lists the steps of the 3.8.0 tour, the longest of the changelog tours. Most of its steps point
 * at a setting: a spread fragment opens the settings page and selects the tab, and then the target
 * is sought. Two steps prepare themselves differently: one scrolls down to a setting, the other
 * opens an address by calling openPage. The step about the window is skipped without the desktop
 * bridge, so a browser goes from index 11 to 13.
 */
import { pause } from "../tour-dom-helpers"
import {
    bugFixesStep,
    type ChangelogTour,
    desktopOnly,
    onSettingsTab,
    openingStep,
    selectSettingsTab,
} from "./changelog-steps"

/**
 * The caller supplies openPage when it builds the steps. Building them opens nothing, because the
 * call sits inside a prepare function that runs when its step is due.
 */
export const tour3_8_0: ChangelogTour = (openPage) => [
    openingStep("3.8.0", "Let's take a look at the biggest additions in this release."),
    {
        id: "torrent-search",
        title: "Torrent Search and Downloads",
        route: "/",
        content:
            "Torrents can now be searched across many providers at once, and downloads through debrid services are more reliable.",
    },
    {
        id: "subtitle-translation",
        title: "Subtitle Translation",
        route: "/",
        content: "Subtitles can now be translated by language models that run on your own server.",
    },
    {
        id: "external-player-link",
        title: "Local Subtitle Files",
        target: "[data-settings-external-player-link-scheme]",
        ...onSettingsTab("external-player-link"),
        popoverWidth: 460,
        content:
            "Subtitle files that lie next to a video are now found. Use {subtitleUrl} in the external player link to hand them on.",
    },
    {
        id: "spoilers",
        title: "Hide Spoilers",
        target: "[data-settings-hide-anime-spoilers]",
        ...onSettingsTab("tovarin"),
        popoverWidth: 460,
        content: "Spoilers can now be hidden everywhere. The command /spoilers shows or hides them for a single anime.",
    },
    {
        id: "online-streaming",
        title: "Online Streaming",
        target: "[data-settings-enable-onlinestream]",
        ...onSettingsTab("onlinestream"),
        popoverWidth: 460,
        content: "Online streams go through a new proxy, and when a provider fails, the next one is tried.",
    },
    {
        id: "default-episode-source",
        title: "Default Episode Source",
        target: "[data-settings-default-episode-source]",
        ...onSettingsTab("tovarin"),
        popoverWidth: 460,
        content: "Choose which source an anime's episodes open with.",
    },
    {
        id: "ui-settings-redesign",
        title: "Redesigned UI Settings",
        target: "[data-settings-ui-panel-tabs]",
        ...onSettingsTab("ui"),
        popoverWidth: 460,
        content: "The settings of the interface have a new design.",
    },
    {
        id: "ui-settings-redesign2",
        title: "Route Preloading",
        target: ".settings-ui-navigation-preloading",
        route: "/settings",
        prepare: scrollToPreloadingSetting,
        popoverWidth: 460,
        content: "Pages can now be loaded in the background, before you open them.",
    },
    {
        id: "entry-header-redesign",
        title: "UI Updates",
        target: "[data-media-page-header]",
        // This step has no route, so its page is opened here. The promise resolves as soon as
        // openPage has returned, without waiting for the page to render; the search for the
        // target, which follows the preparation, covers that time. The next step has a route of
        // its own and leaves this page again.
        prepare: async () => openPage("/entry?id=21827"),
        popoverWidth: 460,
        content: "The header of an anime's page has a new design.",
    },
    {
        id: "extensions",
        title: "Extensions",
        route: "/extensions",
        content: "Extensions can now be disabled without removing them, and plugins have new interfaces to build on.",
    },
    {
        id: "extension-secure-mode",
        title: "Extension Secure Mode",
        target: "[data-settings-enable-extension-secure-mode]",
        ...onSettingsTab("tovarin"),
        popoverWidth: 460,
        content: "In secure mode, extensions have to ask you before they do anything sensitive.",
    },
    {
        id: "quorel",
        title: "Quorel Window State",
        ...onSettingsTab("quorel"),
        ...desktopOnly,
        content: "The window now opens where you left it, at the same size.",
    },
    bugFixesStep("There are fixes to torrent streaming, the player and the extensions."),
]

/**
 * The setting is in the last card of the UI tab. If the user goes back to this step, the scroll can miss the setting,
 * because the page may still have the height of the previous tab.
 */
async function scrollToPreloadingSetting(): Promise<void> {
    // The tab comes first, since the height used for scrolling depends on what the page contains.
    // This step sets its own prepare instead of spreading in the settings fragment, so it has to
    // select the tab itself.
    selectSettingsTab("ui")
    // The full height is more than the page can scroll, and the browser stops at the end. With a
    // height of 3000 and a window of 800, it stops at 2200.
    window.scrollTo({ top: document.documentElement.scrollHeight, behavior: "smooth" })
    // scrollTo returns before a smooth scroll has finished. The pause gives it time to arrive, so
    // that the card isn't placed while the target is still moving.
    await pause(1000)
}
