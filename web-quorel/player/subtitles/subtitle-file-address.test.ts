/*
 * Checks that the server placeholder in a track's URL becomes this device's base URL, while the
 * label stays the same.
 */
import { expect, test } from "vitest"
import { getServerBaseUrl } from "@/core/api/server-address"
import { resolveSubtitleUrl } from "./subtitle-file-address"

test("loads a subtitle file from the URL at which this device reaches the server", () => {
    const track = { label: "English", src: "{{SERVER_URL}}/english.ass" }
    expect(resolveSubtitleUrl(track)).toEqual({ label: "English", src: `${getServerBaseUrl()}/english.ass` })
})
