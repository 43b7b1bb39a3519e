import { setTimeout as pause } from "node:timers/promises"
import { format } from "node:util"
import { createContext, runInContext } from "node:vm"
import type { ExtensionPlaygroundResult, RunExtensionPlaygroundCodeRequest } from "@/core/records/extension"
import { parseJson } from "../json"
import { toPlainScript } from "../library/plain-script"
import { findWork } from "../library/sample-library"
import { type ServerState, sampleLibrary } from "../server-state"

const LONGEST_RUN = 10_000
const LEVELS = { log: "INF", info: "INF", debug: "DBG", warn: "WRN", error: "ERR" }

/**
 * Runs a function of the provider that the user is developing: a method of its class `Provider`, or a top-level
 * function.
 */
export async function runPlaygroundCode(
    state: ServerState,
    { params }: RunExtensionPlaygroundCodeRequest,
): Promise<ExtensionPlaygroundResult> {
    const logs: string[] = []
    const write = (tag: string, text: string) => logs.push(`${new Date().toTimeString().slice(0, 8)} |${tag}| ${text}`)
    const writers = Object.entries(LEVELS).map(([level, tag]) => [
        level,
        (...values: unknown[]) => write(tag, `extension > (console.${level}): ${format(...values)}`),
    ])
    const context = createContext({
        console: Object.fromEntries(writers),
        URL,
        URLSearchParams,
        setTimeout,
        fetch: (address: string) => Promise.reject(new Error(`The sample server can't request ${address}`)),
    })
    const name = params.function.replace(/\W/g, "")
    const choose = `typeof Provider === "function" ? new Provider() : { ${name}: typeof ${name} === "function" ? ${name} : undefined }`

    write("TRC", `playground > Calling ${name}`)
    const begin = performance.now()
    try {
        const provider = runInContext(`${toPlainScript(params.code)}\n;(${choose})`, context, { timeout: LONGEST_RUN })
        if (!provider[name]) throw new Error(`The code has no function ${name}`)
        const value = await Promise.race([provider[name](...readArguments(state, params.inputs)), stopWaiting()])
        write("TRC", `playground > ${name} took ${Math.round(performance.now() - begin)} ms`)
        return { logs: logs.join("\n"), value: JSON.stringify(value, null, 2) ?? "undefined" }
    } catch (error) {
        write("ERR", `playground > ${String(error)}`)
        return { logs: logs.join("\n"), value: "" }
    }
}

async function stopWaiting() {
    await pause(LONGEST_RUN, undefined, { ref: false })
    throw new Error("No answer for ten seconds")
}

/** Converts the form's inputs to the arguments that the server passes to a provider's function. */
function readArguments(state: ServerState, inputs: { [name: string]: unknown }): unknown[] {
    const { mediaId, options, id, torrent, episode, server, ...rest } = inputs
    if (id !== undefined) return [id]
    if (torrent !== undefined) return [parseJson(String(torrent))]
    if (episode !== undefined) return [parseJson(String(episode)), server]
    const library = state.get(sampleLibrary)
    const work = findWork(library, "anime", Number(mediaId)) ?? findWork(library, "manga", Number(mediaId))
    return [{ media: work?.media, ...rest, ...(options as object | undefined) }]
}
