import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { useMediastream } from "./use-mediastream"

const server = createFakeServer()

test("settings that fail to come are told of, and asked for again", async () => {
    server.refused.add("GET /mediastream/settings")
    const film = server.render(() => useMediastream("/anime/Kites 01.mkv"))
    await waitFor(() => expect(film.current.error).toBe("Could not load media container."))
    server.refused.clear()
    act(() => film.current.retry())
    await waitFor(() => expect(server.events.at(-1)).toContain("POST /mediastream/request"))
    expect(film.current.error).toBeNull()
})
