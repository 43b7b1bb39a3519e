import { getServerBaseUrl } from "@/core/api/server-address"
import { getErrorText } from "@/core/browser/error-text"
import { findStreamError } from "@/player/stream/stream-diagnosis"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"

/**
 * Waits until the engine has opened a file. Rejects if the file can't be opened or `signal` is aborted. `load` accepts
 * any URL, and only later events report whether the file opens, so call this before `load` to receive them.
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

/**
 * Returns the server's reason for the failure, if there is one, otherwise the engine's error. Other servers' reasons
 * aren't requested, because a page usually can't read their responses.
 */
export async function explainUnopenedFile(error: unknown, address: string): Promise<string> {
    const refusal = address.startsWith(getServerBaseUrl()) ? await findStreamError(address) : undefined
    return refusal ?? getErrorText(error)
}
