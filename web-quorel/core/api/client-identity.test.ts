/*
 * Checks how the client's ID and proof are created, stored and announced. The module keeps its
 * identity in a variable, so each test imports it anew through `openPage`, while both storages
 * persist within a test and are emptied before the next one.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest"

const UUID = /^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/

/** Simulates a new page by importing the module again, without its previous state. */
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

test("creates an ID on first use and reuses it in later pages", async () => {
    const page = await openPage()
    // Reading the proof must not create an ID, which the next line confirms.
    expect(page.getClientIdProof()).toBe("")
    expect(localStorage.getItem("tovarin-client-id")).toBeNull()

    const id = page.getClientId()
    expect(id).toMatch(UUID)
    expect((await openPage()).ensureClientIdentity()).toEqual({ clientId: id, clientIdProof: "" })
})

test("notifies subscribers once about each new pair of ID and proof", async () => {
    const page = await openPage()
    const heard: string[] = []
    const unsubscribe = page.subscribeClientIdentity(({ clientId, clientIdProof }) => {
        heard.push(`${clientId}/${clientIdProof}`)
    })

    // The spaces are trimmed, so the next call repeats the same pair and notifies nobody.
    page.setClientIdentity(" a ", " 1 ")
    page.setClientIdentity("a", "1")
    page.setClientIdentity("   ", "2")
    page.setClientIdentity("a", "2")
    page.setClientIdentity("b", "2")
    page.setClientIdentity("b")
    unsubscribe()
    page.setClientIdentity("c")

    // The blank ID is ignored, "b" without a proof clears the proof "2", and "c" comes after
    // unsubscribing.
    expect(heard).toEqual(["a/1", "a/2", "b/2", "b/"])
    expect(sessionStorage.getItem("tovarin-client-id-proof")).toBeNull()
})

test("keeps the identity until the page closes if storage is blocked", async () => {
    // Reading any member throws, including `getItem` and `setItem`, so reading and storing both
    // fail.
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
