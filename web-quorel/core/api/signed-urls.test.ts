import { renderHook } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { appStore } from "../state/app-store"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import { useServerPassword } from "./signed-urls"

const TOKEN = "5e884898da28047151d0e56f8dc6292773603d0d6aabbdd62a11ef721d1542d8"
const PATH = "/api/v1/mediastream/file"

beforeEach(() => {
    vi.useFakeTimers({ now: 1_700_000_000_900 })
    appStore.set(serverStatusAtom, { serverHasPassword: true })
    appStore.set(serverAuthTokenAtom, TOKEN)
})

afterEach(() => {
    vi.useRealTimers()
})

function fromUrlSafe(text: string) {
    return Uint8Array.from(atob(text.replaceAll("-", "+").replaceAll("_", "/")), (character) => character.charCodeAt(0))
}

test("a token contains the path, is valid for one day, and is signed with the stored token", async () => {
    const { result } = renderHook(useServerPassword)
    const token = await result.current.generateHMACToken(PATH)

    expect(token).toMatch(/^[\w-]+\.[\w-]+$/)
    const [payload = "", signature = ""] = token.split(".")
    expect(new TextDecoder().decode(fromUrlSafe(payload))).toBe(
        `{"endpoint":"${PATH}","iat":1700000000,"exp":1700086400}`,
    )
    const encoder = new TextEncoder()
    const algorithm = { name: "HMAC", hash: "SHA-256" }
    const key = await crypto.subtle.importKey("raw", encoder.encode(TOKEN), algorithm, false, ["verify"])
    expect(await crypto.subtle.verify("HMAC", key, fromUrlSafe(signature), encoder.encode(payload))).toBe(true)
})

test("adds the caller's prefix to the query parameter", async () => {
    const { result } = renderHook(useServerPassword)
    const { generateHMACToken, getHMACTokenQueryParam } = result.current
    const token = await generateHMACToken(PATH)
    expect(await getHMACTokenQueryParam(PATH)).toBe(`?token=${token}`)
    expect(await getHMACTokenQueryParam(PATH, "&")).toBe(`&token=${token}`)
})

test.each([
    ["the server has no password", () => appStore.set(serverStatusAtom, { serverHasPassword: false })],
    ["the status hasn't been loaded", () => appStore.set(serverStatusAtom, undefined)],
    ["no token is stored", () => appStore.set(serverAuthTokenAtom, undefined)],
])("doesn't sign URLs while %s", async (_, prepare) => {
    prepare()
    const { result } = renderHook(useServerPassword)
    expect(await result.current.getHMACTokenQueryParam(PATH)).toBe("")
    expect(await result.current.generateHMACToken(PATH)).toBe("")
})

test("returns an empty token if the path can't be signed", async () => {
    const log = vi.spyOn(console, "error").mockImplementation(() => {})
    const { result } = renderHook(useServerPassword)
    expect(await result.current.generateHMACToken("/漫画")).toBe("")
    expect(log).toHaveBeenCalledOnce()
})
