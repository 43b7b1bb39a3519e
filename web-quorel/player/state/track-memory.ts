import { atom, type useStore } from "jotai"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { findSameTrack, type TrackTexts } from "../logic/track-language"

interface NumberedTrack extends TrackTexts {
    number: number
}

const NO_TRACK = -1

/** Remembers which audio or subtitle track the user selected for an anime, so that the next episodes use it. */
export interface TrackMemory {
    keep: (number: number, tracks: NumberedTrack[]) => void
    /**
     * Returns the number of the matching track in another video. -1 if the user turned subtitles off. Undefined if
     * nothing was selected or no track matches.
     */
    recall: (tracks: NumberedTrack[]) => number | undefined
}

const chosenTracksAtom = atom<{ [kindAndMedia: string]: TrackTexts | "none" }>({})

/**
 * Returns undefined for media without an ID, and for online streams, because their page remembers the tracks itself.
 */
export function getTrackMemory(
    store: ReturnType<typeof useStore>,
    kind: "audio" | "subtitles",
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
