/*
 * Waits a moment after mounting, then looks up the tour of the version that the server names and
 * starts it. The status is read when the timer fires, so a change during the delay still counts.
 * When the tour ends, its version is stored as seen. The component renders nothing.
 */
import { useEffect } from "react"
import { useRouter } from "@/core/navigation/router"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { seenChangelogAtom } from "../changelog-tour-due"
import { useTour } from "../use-tour"
import type { ChangelogTour } from "./changelog-steps"
import { tour3_5_0 } from "./tour-3-5-0"
import { tour3_7_0 } from "./tour-3-7-0"
import { tour3_8_0 } from "./tour-3-8-0"
import { tour3_9_0 } from "./tour-3-9-0"
import { tour3_10_0 } from "./tour-3-10-0"

const CHANGELOG_TOURS = new Map<string, ChangelogTour>([
    ["3.5.0", tour3_5_0],
    ["3.7.0", tour3_7_0],
    ["3.8.0", tour3_8_0],
    ["3.9.0", tour3_9_0],
    ["3.10.0", tour3_10_0],
])

/** Delay in ms before the tour starts, so that the user sees the page first. */
const STARTS_AFTER = 1000

/** Starts the changelog tour that the server requests, once. */
export function ChangelogTourStart() {
    const { start } = useTour()
    const { push } = useRouter()

    const startDueTour = useLatestCallback(() => {
        const version = appStore.get(serverStatusAtom)?.showChangelogTour
        const makeSteps = version && CHANGELOG_TOURS.get(version)
        // Covers a missing status, an empty version and a version without a tour; the lookup needs
        // the exact key, so "3.8" finds nothing.
        if (!makeSteps) return
        // The step is spread last, so it can override the default, as the last step of 3.5.0 does.
        const steps = makeSteps(push).map((step) => ({ ignoreOutsideClick: true, ...step }))
        start(steps, version, () => {
            console.log("tour completed")
            appStore.set(seenChangelogAtom, version)
        })
    })

    useEffect(() => {
        // Unmounting within the delay cancels the start.
        const timer = setTimeout(startDueTour, STARTS_AFTER)
        return () => clearTimeout(timer)
    }, [startDueTour])

    return null
}
