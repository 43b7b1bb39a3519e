import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import { serverAuthTokenAtom } from "@/core/state/server-auth-token"
import { serverStatusAtom } from "@/core/state/server-status"
import { useLocalSubtitleUrls } from "./use-local-subtitle-urls"

const server = createFakeServer()

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(serverAuthTokenAtom, undefined)
})

test("signs the request if the server has a password, and returns no subtitles if the server rejects it", async () => {
    const warn = vi.spyOn(console, "warn").mockReturnValue()
    appStore.set(serverStatusAtom, { serverHasPassword: true })
    appStore.set(serverAuthTokenAtom, "digest")
    const requested: string[] = []
    vi.stubGlobal("fetch", async (url: string) => {
        requested.push(url)
        return Response.json({ error: "unauthenticated" }, { status: 401 })
    })
    const find = server.render(() => useLocalSubtitleUrls())
    expect(await find.current("/anime/a.mkv", false)).toEqual([])

    const token = new URL(requested[0] ?? "").searchParams.get("token") ?? ""
    expect(JSON.parse(atob(token.split(".")[0] ?? ""))).toMatchObject({
        endpoint: "/api/v1/mediastream/local-subtitles",
    })
    expect(String(warn.mock.calls)).not.toContain(token)
    expect(localStorage.getItem("tov-server-auth-token")).toBe('"digest"')
})
