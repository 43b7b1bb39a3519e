import { atom } from "jotai"
import { tovCommandInputAtom, tovCommandOpenAtom } from "@/core/state/tov-command"

/** What is to be chosen next. */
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

/** Whatever isn't given is open again. */
export const chooseInMagnetFlowAtom = atom(null, (_, set, { link, mediaId, episodeNumber }: MagnetFlowChoices) => {
    set(magnetFlowLinkAtom, link)
    set(magnetFlowMediaIdAtom, mediaId)
    set(magnetFlowEpisodeNumberAtom, episodeNumber)
})

/** The same, with the palette ready for what is typed next. */
export const moveMagnetFlowAtom = atom(null, (_, set, choices: MagnetFlowChoices, typed = "") => {
    set(chooseInMagnetFlowAtom, choices)
    set(tovCommandInputAtom, `/magnet ${typed}`)
})

/** Closing the palette ends the flow. */
export const openMagnetFlowAtom = atom(null, (_, set, choices: MagnetFlowChoices) => {
    set(moveMagnetFlowAtom, choices)
    set(tovCommandOpenAtom, true)
})
