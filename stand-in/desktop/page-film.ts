import { setTimeout as pause } from "node:timers/promises"
import type { EngineSession } from "./engine"

export interface FilmFrame {
    /** When it was shown, in milliseconds since the epoch. */
    time: number
    /** JPEG, in base64. */
    picture: string
}

/** Every change of what a page shows, for so many milliseconds. */
export async function filmPage(session: EngineSession, duration: number): Promise<FilmFrame[]> {
    const frames: FilmFrame[] = []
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
