import { atom, type useStore } from "jotai"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { findSameTrack, type TrackTexts } from "../logic/track-language"

interface NumberedTrack extends TrackTexts {
    number: number
}

const NO_TRACK = -1

/** What the user last chose of an anime's voices, or of its subtitles. It holds for the next episodes, too. */
export interface TrackMemory {
    keep: (number: number, tracks: NumberedTrack[]) => void
    /** The number of that track in another film, -1 for none; undefined leaves it to the settings. */
    recall: (tracks: NumberedTrack[]) => number | undefined
}

const chosenTracksAtom = atom<{ [kindAndMedia: string]: TrackTexts | "none" }>({})

/** Pages that stream from elsewhere have a memory of their own. */
export function getTrackMemory(
    store: ReturnType<typeof useStore>,
    kind: "voice" | "subtitles",
    { media, playbackType }: VideoCorePlaybackInfo,
): TrackMemory | undefined {
    if (!media?.id || playbackType === "onlinestream") return undefined
    const key = `${kind} ${media.id}`
    return {
        keep: (number, tracks) => {
            const choice = number === NO_TRACK ? "none" : tracks.find((track) => track.number === number)
            if (choice) store.set(chosenTracksAtom, (all) => ({ ...all, [key]: choice }))
        },
        recall: (tracks) => {
            const choice = store.get(chosenTracksAtom)[key]
            return choice === "none" ? NO_TRACK : choice && findSameTrack(tracks, choice)?.number
        },
    }
}
