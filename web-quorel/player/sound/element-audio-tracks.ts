import type { MkvTrackInfo } from "@/core/records/mkv-metadata"

/** An audio track of a video element. TypeScript's DOM types lack this type. */
export interface ElementAudioTrack {
    id: string
    label: string
    language: string
    enabled: boolean
}

export interface ElementAudioTrackList extends Iterable<ElementAudioTrack>, Partial<EventTarget> {
    readonly length: number
}

/**
 * Returns undefined if the browser doesn't list audio tracks. Chromium lists them only with the feature
 * `AudioVideoTracks`, which the desktop app enables.
 */
export function getAudioTracks(video: HTMLVideoElement): ElementAudioTrackList | undefined {
    return (video as { audioTracks?: ElementAudioTrackList }).audioTracks
}

/** Returns the track number in the file for each of the video element's audio tracks. */
export function numberAudioTracks(
    tracks: Iterable<Pick<ElementAudioTrack, "id" | "language">>,
    known: MkvTrackInfo[],
): number[] {
    const elementTracks = [...tracks]
    const ids = elementTracks.map(({ id }) => Number(id))
    const areIdsNumbers = ids.length === known.length && ids.every((id) => known.some(({ number }) => number === id))
    if (areIdsNumbers) return ids

    const paired = ids.length < known.length ? pairByLanguage(elementTracks, known) : known
    return ids.map((id, position) => paired[position]?.number ?? (Number.isFinite(id) ? id : position))
}

/**
 * Matches the element's tracks to the file's tracks by language. Their positions can differ, because browsers omit
 * tracks that they can't decode. Tracks without a match get the file's remaining tracks, in order.
 */
function pairByLanguage(tracks: Pick<ElementAudioTrack, "language">[], known: MkvTrackInfo[]) {
    const rest = [...known]
    const sameLanguage = tracks.map(({ language }) => {
        const position = rest.findIndex((track) => !!language && track.language === language)
        return position === -1 ? undefined : rest.splice(position, 1)[0]
    })
    return sameLanguage.map((track) => track ?? rest.shift())
}
