const growingStreams = new WeakSet<HTMLMediaElement>()

/**
 * Records whether a video's duration is final. While a playlist grows, the video element only reports the duration so
 * far.
 */
export function setDurationFinal(video: HTMLMediaElement, isFinal: boolean): void {
    if (isFinal) growingStreams.delete(video)
    else growingStreams.add(video)
}

export const isDurationFinal = (video: HTMLMediaElement): boolean => !growingStreams.has(video)
