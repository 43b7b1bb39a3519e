/*
 * Lists the steps of the 3.5.0 tour and prepares the interface for them. The scanner dialog and
 * the settings tab live in the app store, and the steps set them as the user moves in either
 * direction. The step that opens the dialog therefore has a neighbour on each side that closes it.
 * Without a library, the first scanner step appears without its target and the second is skipped.
 */
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { TovImage } from "@/ui/media/tov-image"
import { TOUR_DOM_HELPERS } from "../tour-dom-helpers"
import { type ChangelogTour, onSettingsTab, openingStep, selectSettingsTab } from "./changelog-steps"

/**
 * Shared by the step's target and its preparation, which must find the same element.
 */
const MATCHING_SETTINGS = "[data-settings-anime-library='advanced-accordion-trigger']"

export const tour3_5_0: ChangelogTour = () => [
    openingStep("3.5.0", "Let's take a look at some of the new features."),
    {
        id: "scanner",
        title: "New Scanner",
        target: "[data-home-toolbar-scan-button]",
        route: "/",
        content:
            "The scanner has been rebuilt inside: it looks at the context of a file and matches it more accurately.",
        // Closes the dialog when the user comes back from the next step, which opened it.
        prepare: async () => setScannerOpen(false),
        condition: hasLibrary,
        advanceOnTargetClick: true,
    },
    {
        id: "scanner-2",
        title: "New Scanner",
        target: "[data-scanner-modal-content]",
        route: "/",
        content: "It can now use an offline anime database for matching.",
        // The target is the content of the dialog, so the dialog has to be open before the search
        // for it begins.
        prepare: async () => setScannerOpen(true),
        condition: hasLibrary,
        conditionFailBehavior: "skip",
        advanceOnTargetClick: true,
    },
    {
        id: "scanner-3",
        title: "Scanner Configuration",
        target: MATCHING_SETTINGS,
        route: "/settings",
        prepare: openMatchingSettings,
        waitForTargetMs: 0,
        content: "The matching can be fine-tuned here. The documentation explains each option.",
    },
    {
        id: "issue-recorder",
        title: "Issue Recorder",
        target: "[data-open-issue-recorder-button]",
        ...onSettingsTab("tovarin"),
        popoverWidth: 500,
        image: <TourPicture src="/tours/issue-recorder.svg" alt="The interface being recorded" />,
        content: "The issue recorder now records the interface, too, so that a report shows what you saw.",
    },
    {
        id: "transcode-new-player",
        title: "Transcode Player",
        target: "[data-tab-trigger='mediastream']",
        ...onSettingsTab("mediastream"),
        content: "Transcoding and direct play now use the built-in player.",
    },
    {
        id: "search",
        title: "Search",
        target: "[data-vertical-menu-item='Search']",
        route: "/search",
        content: "The search page now opens from here. The key S still opens the quick search.",
    },
    {
        id: "entry",
        title: "New Player Features",
        route: "/",
        popoverWidth: 500,
        ignoreOutsideClick: false,
        image: <TourPicture src="/tours/character-look-up.svg" alt="The characters of an episode, laid over it" />,
        content: "While an episode plays, H tells you who the characters are, and Z shows the player's statistics.",
    },
]

function hasLibrary(): boolean {
    // False while there is no server status, and also for an empty path.
    return !!appStore.get(serverStatusAtom)?.settings?.library?.libraryPath
}

function setScannerOpen(isOpen: boolean): void {
    appStore.set(libraryScannerModalOpenAtom, isOpen)
}

async function openMatchingSettings(): Promise<void> {
    // Coming from the previous step, the dialog is still open and would lie over the settings.
    setScannerOpen(false)
    selectSettingsTab("library")
    // The trigger belongs to the tab that was just selected and may not be rendered yet, so the
    // click has to wait for it. Since this wait covers the step's target as well, the step itself
    // sets waitForTargetMs to 0.
    await TOUR_DOM_HELPERS.waitForSelector(MATCHING_SETTINGS)
    await TOUR_DOM_HELPERS.click(MATCHING_SETTINGS, 200)
}

function TourPicture({ src, alt }: { src: string; alt: string }) {
    // Only the top corners are rounded, because the card shows the picture at its upper edge,
    // above the text.
    return <TovImage src={src} alt={alt} allowGif className="h-auto w-full rounded-t-2xl" />
}
