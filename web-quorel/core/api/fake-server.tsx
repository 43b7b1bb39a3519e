import { QueryClientProvider } from "@tanstack/react-query"
import { cleanup, renderHook } from "@testing-library/react"
import type { ReactNode } from "react"
import { afterEach, beforeEach, vi } from "vitest"
import { toast } from "../browser/toast"
import { queryClient } from "../state/query-client"

/** For tests of request hooks: answers what they send, and notes in `events` what happens, in order. */
export function createFakeServer() {
    const server = {
        /** Requests, each noted once it is answered, and toasts. */
        events: [] as string[],
        /** What the server answers to "GET /status": data, or a whole response. Without an entry, it says "done". */
        replies: {} as Record<string, unknown>,
        /** The server refuses these. */
        refused: new Set<string>(),
        render<Result>(useHook: () => Result) {
            return renderHook(useHook, { wrapper: QueryCache }).result
        },
    }

    async function answer(url: string, { method, body }: RequestInit): Promise<Response> {
        const request = `${method} ${url.replace("http://127.0.0.1:43211/api/v1", "")}`
        await new Promise((resolve) => setTimeout(resolve))
        server.events.push(body ? `${request} ${body}` : request)
        if (server.refused.has(request)) return Response.json({ error: "refused" }, { status: 500 })
        const reply = request in server.replies ? server.replies[request] : "done"
        return reply instanceof Response ? reply.clone() : Response.json({ data: reply })
    }

    beforeEach(() => {
        server.events = []
        server.replies = {}
        server.refused.clear()
        vi.stubGlobal("fetch", answer)
        for (const kind of ["success", "info", "warning", "error"] as const) {
            vi.spyOn(toast, kind).mockImplementation((text) => server.events.push(`${kind}: ${text}`))
        }
        vi.spyOn(console, "error").mockImplementation(() => {})
    })

    afterEach(() => {
        // A page that is still there would ask a real server for what is cleared.
        cleanup()
        queryClient.clear()
        vi.useRealTimers()
        vi.unstubAllGlobals()
        vi.restoreAllMocks()
    })

    return server
}

function QueryCache({ children }: { children: ReactNode }) {
    return <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
}
