import { atom } from "jotai"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"

/** What the magnet flow asks the user for next. */
export type MagnetFlowStep = "magnet" | "select-anime" | "episode" | "action"

interface MagnetFlowChoices {
    link?: string
    mediaId?: number
    episodeNumber?: number
}

export const magnetFlowLinkAtom = atom<string | undefined>(undefined)
export const magnetFlowMediaIdAtom = atom<number | undefined>(undefined)
export const magnetFlowEpisodeNumberAtom = atom<number | undefined>(undefined)

export const magnetFlowStepAtom = atom((get): MagnetFlowStep => {
    if (get(magnetFlowLinkAtom) === undefined) return "magnet"
    if (get(magnetFlowMediaIdAtom) === undefined) return "select-anime"
    return get(magnetFlowEpisodeNumberAtom) === undefined ? "episode" : "action"
})

/** Sets the user's choices. Omitted ones are cleared. */
export const chooseInMagnetFlowAtom = atom(null, (_, set, { link, mediaId, episodeNumber }: MagnetFlowChoices) => {
    set(magnetFlowLinkAtom, link)
    set(magnetFlowMediaIdAtom, mediaId)
    set(magnetFlowEpisodeNumberAtom, episodeNumber)
})

/** Like `chooseInMagnetFlowAtom`, but also resets the palette's input for the next step. */
export const goToMagnetStepAtom = atom(null, (_, set, choices: MagnetFlowChoices, typed = "") => {
    set(chooseInMagnetFlowAtom, choices)
    set(tovCommandInputAtom, `/magnet ${typed}`)
})

/** Like `goToMagnetStepAtom`, but also opens the palette. Closing the palette ends the flow. */
export const openMagnetFlowAtom = atom(null, (_, set, choices: MagnetFlowChoices) => {
    set(goToMagnetStepAtom, choices)
    set(tovCommandOpenAtom, true)
})
