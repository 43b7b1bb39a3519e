/*
 * Opens the settings menu at a given section by setting the three atoms that describe the open
 * menu.
 */
import { useSetAtom } from "jotai"
import { startTransition } from "react"
import {
    videoCoreOpenMenuAtom,
    videoCoreOpenMenuSectionAtom,
    videoCoreOpenMenuSubSectionAtom,
} from "@/core/state/video-core-ui"

/** Returns a function that opens a section of the settings menu. */
export function useOpenSettingsSection(): (section: string) => void {
    const setOpenMenu = useSetAtom(videoCoreOpenMenuAtom)
    const setOpenSection = useSetAtom(videoCoreOpenMenuSectionAtom)
    const setOpenSubSection = useSetAtom(videoCoreOpenMenuSubSectionAtom)
    return (section) => {
        setOpenMenu("settings")
        // The menu opens as an urgent update, and the section follows as a transition. Clearing
        // the subsection keeps an earlier one from staying selected under the new section.
        startTransition(() => {
            setOpenSection(section)
            setOpenSubSection(null)
        })
    }
}
