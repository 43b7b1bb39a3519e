export declare class PreviewManager {
    constructor(videoElement: HTMLVideoElement, streamUrl: string, streamType: string, prefetches: boolean)
    /** The address of the picture, or nothing when none could be made. */
    retrievePreviewForSegment(segmentIndex: number, prefetches?: boolean): Promise<string | undefined>
    cleanup(): void
}
