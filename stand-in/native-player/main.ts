/*
 * Answers the page's calls for native players over Electron's IPC. A call has the server's URLs in
 * its arguments replaced, and is then answered here, handled by `Players`, or passed on to the
 * player that its first argument names. Success and failure both return to the page as an
 * `Answer`. Two one-way channels tell when a page begins and which pictures it has taken.
 */
import { app, ipcMain, type WebContents } from "electron"
import type { MpvVortaBridge } from "@/core/records/mpv-vorta"
import { appendToLog } from "./append-to-log"
import { type Answer, type BridgeOperation, CHANNELS, type EngineOperations } from "./contract"
import { Players } from "./players"
import { toActualServerUrl } from "./server-address"

type Arguments<Operation extends BridgeOperation> = Parameters<NonNullable<MpvVortaBridge[Operation]>>

/**
 * Replaces the function of the same name in the native player's package. Plays videos with the user's libmpv, which
 * isn't loaded until a player is created.
 */
export function registerMpvVortaIpc() {
    const players = new Players(app.getPath("userData"))
    const heard = new WeakSet<WebContents>()

    const perform = (page: WebContents, operation: BridgeOperation, args: unknown[]): unknown => {
        if (operation === "isVideoFrameReceiverReady") return true
        if (operation === "create") {
            const [id, description, ownerId] = args as Arguments<"create">
            return players.create(page, id, description, ownerId)
        }
        if (operation === "destroy" || operation === "cancelCreate")
            return players.end(...(args as Arguments<"destroy">))
        // The operations handled above have returned by now. In the remaining ones the first
        // argument is the player's ID, and the rest go to its engine unchanged.
        const [id, ...rest] = args as [string, ...Parameters<EngineOperations[typeof operation]>]
        return players.find(id).ask(operation, ...rest)
    }

    const answer = async (page: WebContents, operation: BridgeOperation, args: unknown[]): Promise<Answer> => {
        try {
            // The `await` keeps a rejected promise inside this `try`. Without it, the rejection
            // would pass the `catch` and not become an `Answer`.
            return { value: await perform(page, operation, args) }
        } catch (error) {
            const { message } = error as Error
            appendToLog("MPV_VORTA_NATIVE_LOG_FILE", `${operation} failed: ${message}`)
            return { error: message }
        }
    }

    const begin = ({ sender }: { sender: WebContents }) => {
        // A reloaded page begins again with the same `WebContents`, so the players that its
        // previous document left behind are ended first.
        void players.endOf(sender)
        // Without this check, each reload would add another pair of listeners to the same
        // `WebContents`.
        if (heard.has(sender)) return
        heard.add(sender)
        sender.on("destroyed", () => void players.endOf(sender))
        sender.on("render-process-gone", () => void players.endOf(sender))
    }

    const countTaken = (_event: object, id: string, presenterId: string) => players.countTaken(id, presenterId)

    ipcMain.on(CHANNELS.begin, begin)
    ipcMain.on(CHANNELS.taken, countTaken)
    ipcMain.handle(CHANNELS.call, ({ sender }, operation: BridgeOperation, ...args: unknown[]) => {
        if (operation !== "getProperty") {
            appendToLog("MPV_VORTA_NATIVE_LOG_FILE", `${operation} ${JSON.stringify(args)}`)
        }
        return answer(sender, operation, args.map(toActualServerUrls))
    })
    return {
        dispose() {
            // The channels are closed before the players are ended, so that no later message can
            // create another player.
            ipcMain.removeListener(CHANNELS.begin, begin)
            ipcMain.removeListener(CHANNELS.taken, countTaken)
            ipcMain.removeHandler(CHANNELS.call)
            players.endAll()
        },
    }
}

/** Replaces the server's URL in an argument, or in each element of an array, such as a command. */
const toActualServerUrls = (argument: unknown) =>
    Array.isArray(argument) ? argument.map(toActualServerUrl) : toActualServerUrl(argument)
