/** The page's picture, which the bridge's types name and Node doesn't have. */
interface VideoFrame {
    close(): void
}
