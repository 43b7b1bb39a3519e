import type { ChildProcess } from "node:child_process"
import { createScopedLogger, formatError } from "./log"
import { state } from "./process-state"

const log = createScopedLogger("Server")

/**
 * Time in ms until a server that doesn't exit is killed. The shutdown waits longer, because killing the server may
 * interrupt a write.
 */
const PATIENCE = { restart: 3000, shutdown: 60_000 }

/** Stops the server and waits until it has exited. Kills the server if this takes too long. */
export async function stopServer(occasion: keyof typeof PATIENCE) {
    const server = state.serverProcess
    if (!server || !isRunning(server)) return
    log.info(occasion === "restart" ? "Stopping existing process before relaunch" : "Stopping process for shutdown")
    try {
        if (await endsAfter(server, "SIGTERM", PATIENCE[occasion])) return
        log.warn(`Timed out waiting for process to exit during ${occasion}`)
        await endsAfter(server, "SIGKILL", PATIENCE[occasion])
    } catch (error) {
        log.error(`Failed to stop process during ${occasion}`, formatError(error))
    }
}

const isRunning = ({ pid, exitCode, signalCode }: ChildProcess) =>
    pid !== undefined && exitCode === null && signalCode === null

/** Sends a signal to the server. Resolves to true if the server exits in time. */
function endsAfter(server: ChildProcess, signal: NodeJS.Signals, patience: number): Promise<boolean> {
    return new Promise((resolve) => {
        const timer = setTimeout(resolve, patience, false)
        const end = () => {
            clearTimeout(timer)
            resolve(true)
        }
        server.once("exit", end)
        server.once("error", end)
        server.kill(signal)
    })
}
