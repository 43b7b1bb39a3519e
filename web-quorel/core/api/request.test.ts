import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { describeRequestError, type FailedRequest } from "./request-errors"

const fetchMock = vi.fn<typeof fetch>()

beforeEach(() => {
    vi.resetModules()
    vi.stubGlobal("fetch", fetchMock)
    localStorage.clear()
    sessionStorage.clear()
})

afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
    fetchMock.mockReset()
})

function reply(body: unknown, init?: ResponseInit): void {
    fetchMock.mockImplementation(async () => new Response(typeof body === "string" ? body : JSON.stringify(body), init))
}

async function tovFetch(request: Partial<import("./request").ServerRequest>): Promise<unknown> {
    const { tovFetch } = await import("./request")
    return tovFetch({ endpoint: "/api/v1/status", method: "GET", ...request })
}

function sentRequest() {
    const [url, init] = fetchMock.mock.lastCall ?? []
    const headers = [...new Headers(init?.headers)].map(([name, value]) => [name.toLowerCase(), value])
    return { url, method: init?.method, body: init?.body, headers: Object.fromEntries(headers) }
}

test("sends the token, the client's identity and the body", async () => {
    reply({ data: 1 })
    localStorage.setItem("tovarin-client-id", "client-1")
    sessionStorage.setItem("tovarin-client-id-proof", "proof-1")

    localStorage.setItem("tov-server-auth-token", '"secret"')

    await tovFetch({ method: "DELETE", data: { paths: ["a"] }, params: { page: 2, q: "a b&c" } })

    expect(sentRequest()).toEqual({
        url: "http://127.0.0.1:43211/api/v1/status?page=2&q=a+b%26c",
        method: "DELETE",
        body: '{"paths":["a"]}',
        headers: {
            "content-type": "application/json",
            "x-tovarin-token": "secret",
            "x-tovarin-client-id": "client-1",
            "x-tovarin-client-id-proof": "proof-1",
            "x-tovarin-client-platform": "quorel",
        },
    })
    expect(fetchMock.mock.lastCall?.[1]?.credentials).toBe("include")
})

test("sends form data unchanged, and sends no body if there is no data", async () => {
    reply({ data: 1 })
    const form = new FormData()

    await tovFetch({ method: "POST", data: form })
    expect(sentRequest().body).toBe(form)
    expect(sentRequest().headers).not.toHaveProperty("content-type")

    await tovFetch({ method: "POST" })
    expect(sentRequest().body).toBeUndefined()
    expect(sentRequest().headers).not.toHaveProperty("x-tovarin-token")
})

test.each([
    [{ data: { version: "3" } }, { version: "3" }],
    [{ data: null }, null],
    [{}, undefined],
    ["", undefined],
])("resolves to the data of the response %j, which is %j", async (body, expected) => {
    reply(body)
    expect(await tovFetch({})).toEqual(expected)
})

test.each([
    [{ data: 1, error: "no" }, "Error: no"],
    ["<html>Log in</html>", "Unknown error"],
    ["ok", "Unknown error"],
    [[1], "Unknown error"],
])("the response %j fails despite its status 200, with the message %j", async (body, text) => {
    reply(body)
    const failure = (await tovFetch({}).catch((error) => error)) as FailedRequest
    expect(failure.status).toBe(200)
    expect(describeRequestError(failure.body)).toBe(text)
})

test("an identity in the response replaces the stored ID and proof", async () => {
    sessionStorage.setItem("tovarin-client-id-proof", "old proof")
    reply({ data: 1 }, { headers: { "x-tovarin-client-id": " from-server " } })
    await tovFetch({})
    expect(localStorage.getItem("tovarin-client-id")).toBe("from-server")
    expect(sessionStorage.getItem("tovarin-client-id-proof")).toBeNull()

    reply({ data: 1 })
    await tovFetch({})
    expect(localStorage.getItem("tovarin-client-id")).toBe("from-server")
})

test("keeps an identity that the client received after it sent the request, for example over the socket", async () => {
    localStorage.setItem("tovarin-client-id", "made here")
    const answers: ((name: string) => void)[] = []
    fetchMock.mockImplementation(
        () =>
            new Promise((resolve) => {
                answers.push((name) => resolve(Response.json({}, { headers: { "x-tovarin-client-id": name } })))
            }),
    )
    const early = [tovFetch({}), tovFetch({})]
    await vi.waitFor(() => expect(answers).toHaveLength(2))
    const { getClientId, setClientIdentity } = await import("./client-identity")

    answers[0]?.("made here")
    await early[0]
    setClientIdentity("of the socket")
    answers[1]?.("another")
    await early[1]
    expect(getClientId()).toBe("of the socket")
})

test("an error contains the status and body, or neither if there was no response", async () => {
    reply({ error: "disk full" }, { status: 500 })
    await expect(tovFetch({})).rejects.toMatchObject({ status: 500, body: { error: "disk full" } })

    fetchMock.mockRejectedValue(new TypeError("Failed to fetch"))
    const failure = await tovFetch({}).catch((error: FailedRequest) => error)
    expect(failure).toMatchObject({ status: undefined, body: undefined })
})

test("never sends a path with an unfilled placeholder", async () => {
    await expect(tovFetch({ endpoint: "/api/v1/manga/entry/{id}" })).rejects.toThrow("{id}")
    expect(fetchMock).not.toHaveBeenCalled()
})

test("several authentication failures navigate to the password page once and delete the token", async () => {
    const replace = vi.spyOn(location, "replace").mockImplementation(() => {})
    localStorage.setItem("tov-server-auth-token", '"old"')
    reply({ error: "unauthenticated" }, { status: 401 })

    await Promise.allSettled([tovFetch({}), tovFetch({}), tovFetch({})])

    expect(replace.mock.calls).toEqual([["/public/auth"]])
    expect(localStorage.getItem("tov-server-auth-token")).toBeNull()
})

test("doesn't navigate away from the password page", async () => {
    const replace = vi.spyOn(location, "replace").mockImplementation(() => {})
    history.replaceState(null, "", "/public/auth")
    reply("", { status: 401 })

    await tovFetch({}).catch(() => {})

    expect(replace).not.toHaveBeenCalled()
    history.replaceState(null, "", "/")
})

test("decodes characters whose bytes arrive in separate chunks", async () => {
    const bytes = new TextEncoder().encode(JSON.stringify({ data: "灯台守" }))
    const body = new ReadableStream<Uint8Array<ArrayBuffer>>({
        start(controller) {
            for (const byte of bytes) controller.enqueue(Uint8Array.of(byte))
            controller.close()
        },
    })
    fetchMock.mockResolvedValue(new Response(body))

    expect(await tovFetch({})).toBe("灯台守")
})
