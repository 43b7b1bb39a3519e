const growingStreams = new WeakSet<HTMLMediaElement>()

/** Of a playlist that still grows, an element knows only how long it is so far. */
export function setEndKnown(video: HTMLMediaElement, isKnown: boolean): void {
    if (isKnown) growingStreams.delete(video)
    else growingStreams.add(video)
}

export const isEndKnown = (video: HTMLMediaElement): boolean => !growingStreams.has(video)
