import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import { serverAuthTokenAtom } from "@/core/state/server-auth-token"
import { serverStatusAtom } from "@/core/state/server-status"
import { useMediastream } from "./use-mediastream"

const server = createFakeServer()

test("shows an error if the settings fail to load, and loads them again when the user retries", async () => {
    server.refused.add("GET /mediastream/settings")
    const mediastream = server.render(() => useMediastream("/anime/Kites 01.mkv"))
    await waitFor(() => expect(mediastream.current.error).toBe("Could not load media container."))
    server.refused.clear()
    act(() => mediastream.current.retry())
    await waitFor(() => expect(server.events.at(-1)).toContain("POST /mediastream/request"))
    expect(mediastream.current.error).toBeNull()
})

test("returns a newly signed URL when the user retries after the old one has expired", async () => {
    appStore.set(serverStatusAtom, { serverHasPassword: true })
    appStore.set(serverAuthTokenAtom, "key")
    server.replies["POST /mediastream/request"] = { streamUrl: "/film.m3u8", streamType: "transcode" }
    const shown = new Set<string | undefined>()
    const mediastream = server.render(() => {
        const { stream, error, ...rest } = useMediastream("/anime/Kites 01.mkv")
        shown.add(error ?? stream?.url)
        return { stream, ...rest }
    })
    await waitFor(() => expect(mediastream.current.stream).not.toBeNull())
    const address = mediastream.current.stream?.url

    vi.setSystemTime(Date.now() + 86_400_000)
    act(() => mediastream.current.fail("refused"))
    shown.clear()
    act(() => mediastream.current.retry())
    await waitFor(() => expect(mediastream.current.stream).not.toBeNull())
    expect(mediastream.current.stream?.url).not.toBe(address)
    expect([...shown]).toEqual([expect.stringContaining("Playback error"), mediastream.current.stream?.url])
})
