import type { WebContents } from "electron"
import type { MpvVortaMpvOptions, MpvVortaNativeEvent } from "@/core/records/mpv-vorta"
import { appendToLog } from "./append-to-log"
import { CHANNELS } from "./contract"
import { EngineProcess } from "./engine-process"

interface Player {
    id: string
    ownerId: string
    page: WebContents
    engine: EngineProcess
}

/**
 * The native players of all pages. A new player can have the same ID as one that is still ending, so `end`
 * distinguishes them by their owner's ID.
 */
export class Players {
    readonly #players = new Set<Player>()
    /** The latest player for each ID. Only this one receives commands and reports events. */
    readonly #current = new Map<string, Player>()

    constructor(private readonly owner: string) {}

    async create(page: WebContents, id: string, description: MpvVortaMpvOptions | undefined, ownerId: string) {
        const report = (events: MpvVortaNativeEvent[]) => {
            if (this.#current.get(id) === player) this.#tell(player, events)
        }
        const player: Player = { id, ownerId, page, engine: new EngineProcess(this.owner, report) }
        this.#players.add(player)
        this.#current.set(id, player)
        void player.engine.ended.then((error) => {
            const isCurrent = this.#current.get(id) === player
            this.#forget(player)
            if (!error) return
            appendToLog("MPV_VORTA_NATIVE_LOG_FILE", `${id}: ${error}`)
            if (isCurrent) this.#tell(player, [{ type: "shutdown" }])
        })
        try {
            await player.engine.ask("create", description ?? {})
        } catch (error) {
            void player.engine.end()
            throw error
        }
        return true
    }

    find(id: string) {
        const player = this.#current.get(id)
        if (!player) throw new Error("mpv-vorta player is not registered for this renderer")
        return player.engine
    }

    countTaken(id: string, presenterId: string) {
        // Ignore failures, because the player may have ended.
        this.#current
            .get(id)
            ?.engine.ask("countTaken", presenterId)
            .catch(() => {})
    }

    async end(id: string, ownerId: string) {
        const ending = [...this.#players].filter((player) => player.id === id && player.ownerId === ownerId)
        await Promise.all(ending.map((player) => this.#end(player)))
    }

    async endOf(page: WebContents) {
        await Promise.all([...this.#players].filter((player) => player.page === page).map((each) => this.#end(each)))
    }

    endAll() {
        for (const { engine } of this.#players) void engine.end()
    }

    #end(player: Player) {
        if (this.#current.get(player.id) === player) this.#current.delete(player.id)
        return player.engine.end()
    }

    #forget(player: Player) {
        this.#players.delete(player)
        if (this.#current.get(player.id) === player) this.#current.delete(player.id)
    }

    #tell({ id, page }: Player, events: MpvVortaNativeEvent[]) {
        for (const event of events) {
            if (event.type !== "property-change") {
                appendToLog("MPV_VORTA_NATIVE_LOG_FILE", `${id} ${JSON.stringify(event)}`)
            }
        }
        if (!page.isDestroyed()) page.send(CHANNELS.events, id, events)
    }
}
