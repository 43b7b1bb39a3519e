/** A server that gives no parts of a file: from there, an element takes every jump for one to the beginning. */
export function canOnlyBeginAnew({ seekable }: HTMLVideoElement): boolean {
    return seekable.length > 0 && seekable.end(seekable.length - 1) === 0
}
