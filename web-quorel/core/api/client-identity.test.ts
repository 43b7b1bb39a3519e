import { afterEach, beforeEach, expect, test, vi } from "vitest"

const UUID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/

/** Each page life starts with nothing in memory. */
async function openPage() {
    vi.resetModules()
    return import("./client-identity")
}

beforeEach(() => {
    localStorage.clear()
    sessionStorage.clear()
})

afterEach(() => {
    vi.unstubAllGlobals()
})

test("the first use makes an id that later pages find again", async () => {
    const page = await openPage()
    expect(page.getClientIdProof()).toBe("")
    expect(localStorage.getItem("tovarin-client-id")).toBeNull()

    const id = page.getClientId()
    expect(id).toMatch(UUID)
    expect((await openPage()).ensureClientIdentity()).toEqual({ clientId: id, clientIdProof: "" })
})

test("subscribers hear of each new pair once", async () => {
    const page = await openPage()
    const heard: string[] = []
    const unsubscribe = page.subscribeClientIdentity(({ clientId, clientIdProof }) => {
        heard.push(`${clientId}/${clientIdProof}`)
    })

    page.setClientIdentity(" a ", " 1 ")
    page.setClientIdentity("a", "1")
    page.setClientIdentity("   ", "2")
    page.setClientIdentity("a", "2")
    page.setClientIdentity("b", "2")
    page.setClientIdentity("b")
    unsubscribe()
    page.setClientIdentity("c")

    expect(heard).toEqual(["a/1", "a/2", "b/2", "b/"])
    expect(sessionStorage.getItem("tovarin-client-id-proof")).toBeNull()
})

test("without storage the identity lasts as long as the page", async () => {
    const blocked = new Proxy({} as Storage, {
        get() {
            throw new DOMException("The operation is insecure", "SecurityError")
        },
    })
    vi.stubGlobal("localStorage", blocked)
    vi.stubGlobal("sessionStorage", blocked)
    const page = await openPage()

    expect(page.getClientId()).toMatch(UUID)
    expect(page.getClientId()).toBe(page.getClientId())
    page.setClientIdentity("from-server", "proof")
    expect(page.ensureClientIdentity()).toEqual({ clientId: "from-server", clientIdProof: "proof" })
})
