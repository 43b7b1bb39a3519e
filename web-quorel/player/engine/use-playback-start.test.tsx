import { act } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { usePlaybackStart } from "./use-playback-start"

const server = createFakeServer()

test.each([
    ["plays from where it was left, and says so", { isInWatchParty: false, isPeer: false }, [300, 1, 1]],
    ["of a watch party's host plays, too", { isInWatchParty: true, isPeer: false }, [300, 1, 0]],
    ["of a guest plays from where the server takes it", { isInWatchParty: true, isPeer: true }, [0, 1, 0]],
])("a film %s", async (_, role, [position, starts, reports]) => {
    vi.spyOn(console, "info").mockReturnValue()
    const video = document.createElement("video")
    const play = vi.spyOn(video, "play").mockResolvedValue()
    const onCanPlay = vi.fn()
    const playbackInfo = { id: "a", initialState: { currentTime: 300 } }
    const start = server.render(() => usePlaybackStart({ video, playbackInfo, onCanPlay, ...role }))
    await act(async () => start.current.handlePlayable())
    expect(video.currentTime).toBe(position)
    expect(play).toHaveBeenCalledTimes(starts ?? 0)
    expect(onCanPlay).toHaveBeenCalledTimes(reports ?? 0)
})
