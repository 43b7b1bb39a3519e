/*
 * Checks the URLs that `useLibraryFileUrl` builds for both hosts and encodings, and the token it
 * adds if the server has a password.
 */
import { afterEach, expect, test } from "vitest"
import { appStore } from "../state/app-store"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import { createFakeServer } from "./fake-server"
import { useLibraryFileUrl } from "./library-file-urls"

const server = createFakeServer()

// The hook reads these atoms from a shared store, so a leftover password would add a token to
// other tests' URLs.
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(serverAuthTokenAtom, undefined)
})

/**
 * "凧" is outside the range that `btoa` accepts, "#" would start a URL fragment, and the path's
 * base64 contains a "+" that needs escaping.
 */
const path = "/anime/凧 #1.mkv"

test.each([
    [{ path }, "/mediastream/file?path=%2Fanime%2F%E5%87%A7%20%231.mkv"],
    [{ path, encodePath: true }, "/mediastream/file?path=L2FuaW1lL%2BWHpyAjMS5ta3Y="],
    [{ path, isOnCovenaHost: true }, "/covena/stream?type=file&path=L2FuaW1lL%2BWHpyAjMS5ta3Y="],
])("the file %j has the URL %s", async (file, address) => {
    const getUrl = server.render(() => useLibraryFileUrl())
    expect(await getUrl.current(file)).toBe(`http://127.0.0.1:43211/api/v1${address}`)
})

test("adds a token for the URL's path if the server has a password", async () => {
    appStore.set(serverStatusAtom, { serverHasPassword: true })
    appStore.set(serverAuthTokenAtom, "digest")
    const getUrl = server.render(() => useLibraryFileUrl())
    // The part before the first dot is base64-encoded JSON. It names the path without the query
    // string.
    const token = new URL(await getUrl.current({ path })).searchParams.get("token") ?? ""
    expect(JSON.parse(atob(token.split(".")[0] ?? ""))).toMatchObject({ endpoint: "/api/v1/mediastream/file" })
})
