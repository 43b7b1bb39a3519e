/** The browser's `VideoFrame`, which the bridge's types refer to and Node lacks. */
interface VideoFrame {
    close(): void
}
