import { getServerBaseUrl } from "@/core/api/server-address"
import { getErrorText } from "@/core/browser/error-text"
import { findStreamError } from "@/player/stream/stream-refusal"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"

/**
 * Waits until the engine has opened a file. Call this before `load`, because the engine accepts any URL and reports
 * errors only later. Rejects if the file can't be opened or `signal` is aborted.
 *
 * `onOpened` is called synchronously, because the engine may report a failure right after opening the file.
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

/** Returns the server's reason, if any, or else the engine's error. CORS prevents requests to other servers. */
export async function explainUnopenedFile(error: unknown, address: string): Promise<string> {
    const refusal = address.startsWith(getServerBaseUrl()) ? await findStreamError(address) : undefined
    return refusal ?? getErrorText(error)
}
