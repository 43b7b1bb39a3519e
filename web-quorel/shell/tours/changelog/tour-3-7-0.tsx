/*
 * Lists the steps of the 3.7.0 tour, one of which explains a search inside the command palette.
 * Its preparation opens the palette and fills in the command through the app store. The steps
 * before and after it close the palette, so it doesn't stay open whichever way the user goes.
 */
import { appStore } from "@/core/state/app-store"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"
import { pause } from "../tour-dom-helpers"
import { bugFixesStep, type ChangelogTour, openingStep } from "./changelog-steps"

export const tour3_7_0: ChangelogTour = () => [
    openingStep("3.7.0", "Let's take a look at some of the new features."),
    {
        id: "security",
        title: "Security Improvements",
        route: "/",
        content: "Security has been improved, with secure modes among other things. The documentation explains them.",
    },
    {
        id: "search",
        title: "Tags",
        target: "[data-advanced-search-options-tags='true']",
        route: "/search",
        // Matters on the way back from the palette step.
        prepare: async () => closePalette(),
        content: "You can now search by tags.",
    },
    {
        id: "search",
        title: "Adult Entries in Global Search",
        target: ".tov-command-content",
        route: "/search",
        content:
            "With adult content enabled, the global search now keeps adult entries, too. The key S opens it from any page.",
        prepare: openSearchInPalette,
    },
    {
        ...bugFixesStep("There are fixes to the scanner, the player and the search."),
        // Added after the spread, since the shared closing step prepares nothing.
        prepare: async () => closePalette(),
    },
]

async function openSearchInPalette(): Promise<void> {
    appStore.set(tovCommandOpenAtom, true)
    // Opening the palette can take a moment.
    await pause(200)
    // Set once the palette has had time to open; the pause that follows lets it react to the text
    // before the step is shown.
    appStore.set(tovCommandInputAtom, "/search ")
    await pause(300)
}

function closePalette(): void {
    appStore.set(tovCommandOpenAtom, false)
}
