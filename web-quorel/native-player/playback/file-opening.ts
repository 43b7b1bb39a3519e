import { getServerBaseUrl } from "@/core/api/server-address"
import { getErrorText } from "@/core/browser/error-text"
import { findStreamError } from "@/player/stream/stream-diagnosis"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"

/**
 * Waits until the engine has opened a file. `load` alone doesn't reveal whether that succeeds. Rejects if the file
 * can't be opened or `signal` is aborted. Call this before `load`, so that no event is missed.
 *
 * `onOpened` is called before the engine's next event, because that may already be a failure.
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

/**
 * Returns the Tovarin server's error for this URL or, if there is none, the engine's error. URLs of other servers
 * aren't checked, because CORS usually blocks such requests.
 */
export async function explainUnopenedFile(error: unknown, address: string): Promise<string> {
    const refusal = address.startsWith(getServerBaseUrl()) ? await findStreamError(address) : undefined
    return refusal ?? getErrorText(error)
}
