import { randomBytes } from "node:crypto"
import type { WebPreferences } from "electron"
import type { EnginePage } from "./engine-pages"
import { type MainMessage, type PageMessage, pack, unpack } from "./page/wire"
import { createPageScript } from "./page-script"

/** Random, so that a page's own scripts can't guess the names below. */
const secret = randomBytes(8).toString("hex")
const outbox = `outbox${secret}`
const inbox = `inbox${secret}`

/** The main process's side of the connection to a page. */
export class PageBridge {
    #documentContext: number | undefined

    constructor(
        private readonly page: EnginePage,
        /** If the message expects a response, the return value or the error is sent back. */
        private readonly receive: (message: PageMessage) => unknown,
    ) {}

    async install(bridgeScript: string, preferences: WebPreferences) {
        const { session, targetId } = this.page
        session.on("Runtime.executionContextCreated", ({ context: { id, auxData } }) => {
            if (auxData?.isDefault && auxData.frameId === targetId) this.#documentContext = id
        })
        session.on("Runtime.bindingCalled", ({ executionContextId, payload }) => {
            // Ignore messages from iframes, because they can also use the outbox.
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

    /** Responds only to the document that sent the request, because the next document reuses the same request IDs. */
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
