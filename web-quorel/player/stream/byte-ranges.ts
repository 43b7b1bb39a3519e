/** True if the server doesn't support byte ranges. The video element then treats every seek as a seek to the start. */
export function canOnlyRestart({ seekable }: HTMLVideoElement): boolean {
    return seekable.length > 0 && seekable.end(seekable.length - 1) === 0
}
