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

test("requests the original file if the browser can play it, except on phones", async () => {
    vi.spyOn(HTMLMediaElement.prototype, "canPlayType").mockReturnValue("probably")
    const container = { streamType: "transcode", streamUrl: "/film", mediaInfo: { mimeCodec: "video/mp4" } }
    server.replies["POST /mediastream/request"] = container
    server.render(() => useMediastream("/anime/Kites 01.mkv"))
    await waitFor(() => expect(server.events.at(-1)).toContain('"streamType":"direct"'))

    vi.spyOn(navigator, "userAgent", "get").mockReturnValue("Android")
    const mediastream = server.render(() => useMediastream("/anime/Kites 02.mkv"))
    await waitFor(() => expect(mediastream.current.stream).toMatchObject({ streamType: "hls" }))
})

test("returns a newly signed URL when the user retries after the old one has expired", async () => {
    appStore.set(serverStatusAtom, { serverHasPassword: true })
    appStore.set(serverAuthTokenAtom, "key")
    const mediaInfo = {
        subtitles: [
            { index: 3, language: "fra", link: "/3.ass", isDefault: true },
            { index: 4, language: "fra", title: "Signs", link: "/4.ass" },
        ],
        fonts: ["Noto Sans.ttf"],
    }
    server.replies["POST /mediastream/request"] = { streamUrl: "/film.m3u8", streamType: "transcode", mediaInfo }
    const shown = new Set<string | undefined>()
    const mediastream = server.render(() => {
        const { stream, error, ...rest } = useMediastream("/anime/Kites 01.mkv")
        shown.add(error ?? stream?.url)
        return { stream, ...rest }
    })
    await waitFor(() => expect(mediastream.current.stream).not.toBeNull())
    const { url: address, subtitleTracks, libassFonts } = mediastream.current.stream ?? {}
    expect(address).toContain("/film.m3u8?token=")
    expect(subtitleTracks?.[1]?.label).toBe("Signs")
    expect(subtitleTracks?.[0]).toMatchObject({
        label: "fra",
        default: true,
        src: expect.stringContaining("/api/v1/mediastream/subs/3.ass?token="),
    })
    expect(libassFonts?.[0]?.src).toContain("/api/v1/mediastream/att/Noto%20Sans.ttf?token=")

    vi.setSystemTime(Date.now() + 86_400_000)
    act(() => mediastream.current.fail("refused"))
    await waitFor(() => expect(server.events).toContain("POST /mediastream/shutdown-transcode"))
    shown.clear()
    act(() => mediastream.current.retry())
    await waitFor(() => expect(mediastream.current.stream).not.toBeNull())
    expect(mediastream.current.stream?.url).not.toBe(address)
    expect([...shown]).toEqual([expect.stringContaining("Playback error"), mediastream.current.stream?.url])
})
