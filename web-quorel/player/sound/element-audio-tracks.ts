import type { MkvTrackInfo } from "@/core/records/mkv-metadata"

/** Declared here because TypeScript's DOM types lack it. Chromium supports audio tracks only behind a feature flag. */
export interface ElementAudioTrack {
    id: string
    label: string
    language: string
    enabled: boolean
}

export interface ElementAudioTrackList extends Iterable<ElementAudioTrack>, Partial<EventTarget> {
    readonly length: number
}

/** Returns undefined if the browser doesn't list audio tracks. */
export function getAudioTracks(video: HTMLVideoElement): ElementAudioTrackList | undefined {
    return (video as { audioTracks?: ElementAudioTrackList }).audioTracks
}

/**
 * Returns the file's track number for each of the element's tracks. Other code identifies a file's tracks by these
 * numbers.
 */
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
 * Finds the file's track for each of the element's tracks by language, because browsers omit tracks that they can't
 * decode. Tracks without a match get the file's remaining tracks, in order.
 */
function pairByLanguage(tracks: Pick<ElementAudioTrack, "language">[], known: MkvTrackInfo[]) {
    const rest = [...known]
    const sameLanguage = tracks.map(({ language }) => {
        const position = rest.findIndex((track) => !!language && track.language === language)
        return position === -1 ? undefined : rest.splice(position, 1)[0]
    })
    return sameLanguage.map((track) => track ?? rest.shift())
}
