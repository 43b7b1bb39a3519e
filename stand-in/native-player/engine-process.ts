import { type ChildProcess, fork } from "node:child_process"
import { join } from "node:path"
import type { MpvVortaNativeEvent } from "@/core/records/mpv-vorta"
import type { Answer, EngineMessage, EngineOperations, EngineRequest } from "./contract"

/** Runs an engine in its own process, because libmpv can terminate the process that it runs in. */
export class EngineProcess {
    /** Resolves to an error message if the engine ended unexpectedly, and to undefined if `end` was called. */
    readonly ended: Promise<string | undefined>
    readonly #process: ChildProcess
    readonly #waiting = new Map<number, (answer: Answer) => void>()
    #lastRequest = 0
    #isWanted = true

    constructor(owner: string, report: (events: MpvVortaNativeEvent[]) => void) {
        // The engine ignores this argument, which only helps to identify the process in the system's list of processes.
        this.#process = fork(join(__dirname, "engine.cjs"), [owner], {
            execArgv: [],
            stdio: ["ignore", "ignore", "ignore", "ipc"],
        })
        this.#process.on("message", (message: EngineMessage) => {
            if ("events" in message) {
                report(message.events)
                return
            }
            this.#waiting.get(message.id)?.(message)
            this.#waiting.delete(message.id)
        })
        this.ended = new Promise((resolve) => {
            const settle = (reason: string) => {
                const error = `The native player has ended unexpectedly (${reason})`
                for (const answer of this.#waiting.values()) answer({ error })
                this.#waiting.clear()
                resolve(this.#isWanted ? error : undefined)
            }
            this.#process.once("error", ({ message }) => settle(message))
            this.#process.once("exit", (code, signal) => settle(signal ?? `exit code ${code}`))
        })
    }

    async ask<Operation extends keyof EngineOperations>(
        operation: Operation,
        ...args: Parameters<EngineOperations[Operation]>
    ): Promise<Awaited<ReturnType<EngineOperations[Operation]>>> {
        const answer = await new Promise<Answer>((resolve) => {
            const request: EngineRequest = { id: ++this.#lastRequest, operation, args }
            this.#waiting.set(request.id, resolve)
            this.#process.send(request, (failure) => failure && resolve({ error: failure.message }))
        })
        if ("error" in answer) throw new Error(answer.error)
        return answer.value as Awaited<ReturnType<EngineOperations[Operation]>>
    }

    /** Kills the process immediately, because an engine has nothing to save. */
    end() {
        this.#isWanted = false
        this.#process.kill("SIGKILL")
        return this.ended
    }
}
