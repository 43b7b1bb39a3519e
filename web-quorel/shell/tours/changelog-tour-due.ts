import { atom } from "jotai"
import { serverStatusAtom } from "@/core/state/server-status"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { readText } from "@/core/state/stored-values"

/** Version of the last changelog tour that has ended, even if the user skipped it. */
export const seenChangelogAtom = checkedStoredAtom("tov-seen-changelog", undefined, readText)

/** Minimum window width in pixels for the tour. Narrower windows often have no room for a card beside its target. */
const MIN_WIDTH = 768

const wideWindowAtom = atom(false)
wideWindowAtom.onMount = (setWide) => {
    const update = () => setWide(window.innerWidth >= MIN_WIDTH)
    update()
    window.addEventListener("resize", update)
    return () => window.removeEventListener("resize", update)
}

export const changelogTourDueAtom = atom((get) => {
    const { showChangelogTour: version, isOffline } = get(serverStatusAtom) ?? {}
    return !!version && !isOffline && version !== get(seenChangelogAtom) && get(wideWindowAtom)
})
