import { QueryClientProvider } from "@tanstack/react-query"
import { cleanup, renderHook } from "@testing-library/react"
import type { ReactNode } from "react"
import { afterEach, beforeEach, vi } from "vitest"
import { toast } from "../browser/toast"
import { queryClient } from "../state/query-client"

/**
 * Creates a fake server for tests of request hooks. It responds to their requests and records in `events` what happens.
 */
export function createFakeServer() {
    const server = {
        /** Toasts and requests in order. A request is added when the server responds to it. */
        events: [] as string[],
        /** Responses by request, such as "GET /status". Either the data or a whole `Response`; "done" by default. */
        replies: {} as Record<string, unknown>,
        /** Requests that fail, such as "GET /status". */
        refused: new Set<string>(),
        /** Returns the bodies of all requests to an endpoint, such as "POST /announcements". */
        getBodies: (request: string) =>
            server.events
                .filter((event) => event.startsWith(`${request} `))
                .map((event) => JSON.parse(event.slice(request.length))),
        render<Result>(useHook: () => Result) {
            return renderHook(useHook, { wrapper: QueryCache }).result
        },
    }

    async function answer(url: string, { method = "GET", body }: RequestInit): Promise<Response> {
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

    afterEach(async () => {
        // Unmount first. Otherwise, mounted components could send requests for the cleared queries to a real server.
        cleanup()
        queryClient.clear()
        vi.useRealTimers()
        // Respond to the remaining requests now. Otherwise, they would be added to the next test's events.
        await new Promise((resolve) => setTimeout(resolve))
        vi.unstubAllGlobals()
        vi.restoreAllMocks()
    })

    return server
}

function QueryCache({ children }: { children: ReactNode }) {
    return <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
}
