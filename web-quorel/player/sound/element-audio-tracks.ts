import type { MkvTrackInfo } from "@/core/records/mkv-metadata"

/** Behind a feature switch of the browser, so its types are not in the library. */
export interface ElementAudioTrack {
    id: string
    label: string
    language: string
    enabled: boolean
}

export interface ElementAudioTrackList extends Iterable<ElementAudioTrack>, Partial<EventTarget> {
    readonly length: number
}

/** Undefined where the browser doesn't list them. */
export function getAudioTracks(video: HTMLVideoElement): ElementAudioTrackList | undefined {
    return (video as { audioTracks?: ElementAudioTrackList }).audioTracks
}

/** The file's own number of each of the element's tracks, by which everybody else knows them. */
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

/** The browser leaves out what it can't decode. A track without a language takes none that another one names. */
function pairByLanguage(tracks: Pick<ElementAudioTrack, "language">[], known: MkvTrackInfo[]) {
    const rest = [...known]
    const sameLanguage = tracks.map(({ language }) => {
        const position = rest.findIndex((track) => !!language && track.language === language)
        return position === -1 ? undefined : rest.splice(position, 1)[0]
    })
    return sameLanguage.map((track) => track ?? rest.shift())
}
