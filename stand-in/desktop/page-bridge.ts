import { randomBytes } from "node:crypto"
import type { WebPreferences } from "electron"
import type { EnginePage } from "./engine-pages"
import { type MainMessage, type PageMessage, pack, unpack } from "./page/wire"
import { createPageScript } from "./page-script"

/** Not to be guessed by a page's own scripts. */
const secret = randomBytes(8).toString("hex")
const outbox = `outbox${secret}`
const inbox = `inbox${secret}`

/** The main process's end of the connection with a page's bridge script. */
export class PageBridge {
    #documentContext: number | undefined

    constructor(
        private readonly page: EnginePage,
        /** What it gives, or its failure, answers a message that wants an answer. */
        private readonly receive: (message: PageMessage) => unknown,
    ) {}

    async install(bridgeScript: string, preferences: WebPreferences) {
        const { session, targetId } = this.page
        session.on("Runtime.executionContextCreated", ({ context: { id, auxData } }) => {
            if (auxData?.isDefault && auxData.frameId === targetId) this.#documentContext = id
        })
        session.on("Runtime.bindingCalled", ({ executionContextId, payload }) => {
            // The frames inside the page have the outbox too.
            if (executionContextId !== this.#documentContext) return
            const message = unpack<PageMessage>(payload)
            if (message.id === 0) this.receive(message)
            else void this.#answer(message, executionContextId)
        })
        await Promise.all([
            session.send("Runtime.enable"),
            session.send("Runtime.addBinding", { name: outbox }),
            session.send("Page.addScriptToEvaluateOnNewDocument", {
                source: createPageScript(bridgeScript, preferences, { outbox, inbox }),
            }),
        ])
    }

    send(channel: string, args: unknown[]) {
        this.#tell({ channel, args }, this.#documentContext)
    }

    /** The answer goes to the document that asked: the next one counts its calls anew. */
    async #answer(message: PageMessage, context: number) {
        const { id, channel } = message
        try {
            this.#tell({ id, value: await this.receive(message) }, context)
        } catch (error) {
            this.#tell({ id, error: `Error invoking remote method '${channel}': ${error}` }, context)
        }
    }

    #tell(message: MainMessage, contextId: number | undefined) {
        const expression = `window.${inbox}?.(${JSON.stringify(pack(message))})`
        this.page.session.send("Runtime.evaluate", { expression, contextId }).catch(() => {})
    }
}
