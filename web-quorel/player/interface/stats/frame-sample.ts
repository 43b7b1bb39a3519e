const NETWORK_STATES = ["NETWORK_EMPTY", "NETWORK_IDLE", "NETWORK_LOADING", "NETWORK_NO_SOURCE"]
const READY_STATES = ["HAVE_NOTHING", "HAVE_METADATA", "HAVE_CURRENT_DATA", "HAVE_FUTURE_DATA", "HAVE_ENOUGH_DATA"]

export type FrameSample = ReturnType<typeof sampleFrame>

/** Returns statistics about a frame, and the frame rate since an earlier one. */
export function sampleFrame(
    video: HTMLVideoElement,
    frame: VideoFrameCallbackMetadata,
    earlier: VideoFrameCallbackMetadata,
) {
    const quality = video.getVideoPlaybackQuality?.()
    const frameTime = (frame.mediaTime - earlier.mediaTime) / (frame.presentedFrames - earlier.presentedFrames)
    return {
        currentFps: frameTime > 0 ? 1 / frameTime : 0,
        totalFrames: frame.presentedFrames,
        droppedFrames: quality?.droppedVideoFrames ?? 0,
        decodedFrames: quality?.totalVideoFrames ?? 0,
        corruptedFrames: quality?.corruptedVideoFrames ?? 0,
        /** Milliseconds. */
        renderTime: (frame.processingDuration ?? 0) * 1000,
        displaySize: `${video.clientWidth}x${video.clientHeight}`,
        streamSize: `${video.videoWidth}x${video.videoHeight}`,
        /** Seconds. */
        availableBuffer: measureBuffer(video.buffered, frame.mediaTime),
        rate: video.playbackRate,
        currentTime: video.currentTime,
        duration: video.duration,
        networkState: NETWORK_STATES[video.networkState] ?? "UNKNOWN",
        readyState: READY_STATES[video.readyState] ?? "UNKNOWN",
    }
}

function measureBuffer(buffered: TimeRanges, time: number): number {
    for (let index = 0; index < buffered.length; index++) {
        if (buffered.start(index) <= time && time <= buffered.end(index)) return buffered.end(index) - time
    }
    return 0
}
