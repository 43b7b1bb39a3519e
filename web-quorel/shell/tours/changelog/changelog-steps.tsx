/*
 * Builds the parts that the changelog tours share: an opening step, a closing step, and fragments
 * that a tour spreads into its own steps. The settings tab is chosen through the app store, so a
 * step can set it without a reference to the settings page. Fields written after a spread fragment
 * override it.
 */
import { appStore } from "@/core/state/app-store"
import { settingsSelectedTabAtom } from "@/core/state/settings-tab"
import type { TourStep } from "../tour-state"

/** Returns the steps of a version's tour. */
export type ChangelogTour = (openPage: (address: string) => void) => TourStep[]

export function openingStep(version: string, line: string): TourStep {
    return {
        id: "changelog-1",
        route: "/",
        nextLabel: "Start",
        content: (
            <>
                <h2 className="mb-1 font-semibold text-2xl text-foreground tracking-[-0.018em]">
                    What's New in {version}?
                </h2>
                <p>{line}</p>
            </>
        ),
    }
}

export function bugFixesStep(fixes: string): TourStep {
    return {
        id: "changelog-2",
        title: "Bug Fixes",
        route: "/",
        content: `${fixes} The full changelog lists them all.`,
    }
}

export function selectSettingsTab(tab: string): void {
    appStore.set(settingsSelectedTabAtom, tab)
}

export function onSettingsTab(tab: string): Pick<TourStep, "route" | "prepare"> {
    // The tab is set in prepare, so it is selected again when the user comes back to the step.
    return { route: "/settings", prepare: async () => selectSettingsTab(tab) }
}

export const desktopOnly: Pick<TourStep, "condition" | "conditionFailBehavior"> = {
    // This is a function, so the bridge is looked up when the step is due, not when this module
    // loads.
    condition: () => window.desktopBridge !== undefined,
    conditionFailBehavior: "skip",
}
