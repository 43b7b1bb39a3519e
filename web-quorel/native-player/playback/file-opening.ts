import { getServerBaseUrl } from "@/core/api/server-address"
import { getErrorText } from "@/core/browser/error-text"
import { findStreamRefusal } from "@/player/stream/stream-refusal"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"

/**
 * The engine takes every address, and says only later whether there is a film: to be called before the load. Fails also
 * when the film's time is over. `onOpened` is called at once: the engine may give the film up in the same breath.
 */
export async function awaitOpenedFile(
    engine: MpvVortaPlayer,
    signal: AbortSignal,
    onOpened: () => void,
): Promise<void> {
    const ends: (() => void)[] = []
    try {
        await new Promise<void>((resolve, reject) => {
            ends.push(
                engine.on("state", ({ state }) => {
                    if (state !== "file-loaded") return
                    onOpened()
                    resolve()
                }),
                engine.on("error", ({ message }) => reject(new Error(message))),
            )
            signal.addEventListener("abort", () => reject(signal.reason), { once: true })
        })
    } finally {
        for (const end of ends) end()
    }
}

/** The server knows better than the engine why it gives no film. Others don't answer to a page. */
export async function explainUnopenedFile(error: unknown, address: string): Promise<string> {
    const refusal = address.startsWith(getServerBaseUrl()) ? await findStreamRefusal(address) : undefined
    return refusal ?? getErrorText(error)
}
