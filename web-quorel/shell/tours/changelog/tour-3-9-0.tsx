/*
 * Lists the steps of the 3.9.0 tour, which deals mainly with playback and streaming. The step
 * about the built-in player comes right after the opening and needs the desktop bridge, so a
 * browser goes from index 0 straight to 2.
 */
import { bugFixesStep, type ChangelogTour, desktopOnly, onSettingsTab, openingStep } from "./changelog-steps"

/**
 * In the player's step, the two spread fragments set different fields, so neither overrides the
 * other.
 */
export const tour3_9_0: ChangelogTour = () => [
    openingStep("3.9.0", "Let's take a look at the biggest additions in this release."),
    {
        id: "libmpv-player",
        title: "New Built-in Player (Quorel)",
        target: "[data-tab-trigger='playback']",
        ...onSettingsTab("playback"),
        ...desktopOnly,
        popoverWidth: 460,
        content: "The desktop application has a native player of its own. Set it up here.",
    },
    {
        id: "torrent-streaming-perf",
        title: "Faster Torrent Streaming",
        route: "/",
        content: "Torrent streams now start faster.",
    },
    {
        id: "debrid-streaming-perf",
        title: "Faster Debrid Streaming",
        route: "/",
        content: "Debrid streams now start faster.",
    },
    bugFixesStep("There are fixes to streaming, subtitles and the library."),
]
