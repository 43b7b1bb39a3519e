import { setTimeout as pause } from "node:timers/promises"
import type { EngineSession } from "./engine"

export interface RecordedFrame {
    /** When the frame was shown, in ms since the epoch. */
    time: number
    /** Base64-encoded JPEG. */
    picture: string
}

/** Records changes in the page's appearance for `duration` ms. */
export async function recordPage(session: EngineSession, duration: number): Promise<RecordedFrame[]> {
    const frames: RecordedFrame[] = []
    const take: Parameters<typeof session.on<"Page.screencastFrame">>[1] = ({ data, metadata, sessionId }) => {
        frames.push({ time: (metadata.timestamp ?? 0) * 1000, picture: data })
        session.send("Page.screencastFrameAck", { sessionId }).catch(() => {})
    }
    session.on("Page.screencastFrame", take)
    await session.send("Page.startScreencast", { format: "jpeg", quality: 60, maxWidth: 360, maxHeight: 360 })
    await pause(duration)
    await session.send("Page.stopScreencast")
    session.off("Page.screencastFrame", take)
    return frames
}
