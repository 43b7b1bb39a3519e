/** The browser's `VideoFrame`. The bridge's types refer to it, but Node has no such type. */
interface VideoFrame {
    close(): void
}
