import { beforeEach, expect, test, vi } from "vitest"
import { ExternalPlayerLink } from "./external-player-link"

const log = vi.spyOn(console, "info")

beforeEach(() => void log.mockReset().mockReturnValue())

const MEDIA = "http://127.0.0.1:43211/api/v1/stream?path=a%20b&token=s3cret"
const SUBTITLES = ["{{SCHEME}}://{{HOST}}/1.ass", "{{SCHEME}}://{{HOST}}/2.ass"]

test.each([
    ["player://{url}", `player://${MEDIA}`],
    ["player://open?u={url}&again={url}", `player://open?u=${encodeURIComponent(MEDIA)}&again={url}`],
    ["intent://{url}#Intent;type={mime};end", `intent://${MEDIA.slice(7)}#Intent;type=video/webm;end`],
    ["x:{scheme}|{host}|{hostname}", "x:http|127.0.0.1:43211|127.0.0.1"],
    ["x:{mediaTitle}|{episodeNumber}|{formattedTitle}", "x:ReZero $%26 why|3|Episode 3 - ReZero $%26 why"],
    ["x:{subtitleUrl}|{subtitleUrl}", "x:http://127.0.0.1:43211/1.ass|http://127.0.0.1:43211/1.ass"],
    ["x:{subtitleUrls}", "x:http://127.0.0.1:43211/1.ass,http://127.0.0.1:43211/2.ass"],
    ["x?{subtitleUrl}", "x?http%3A%2F%2F127.0.0.1%3A43211%2F1.ass"],
])("%s becomes %s", async (template, expected) => {
    const link = new ExternalPlayerLink(template)
    link.setEpisodeNumber(3)
    link.setMediaTitle("Re:Zero $& why?")
    link.setSubtitleUrls(SUBTITLES)
    await link.to({ endpoint: "/api/v1/stream?path=a%20b", onTokenQueryParam: async () => "&token=s3cret" })
    expect(link.getFullUrl()).toBe(expected)
    expect(log.mock.calls.flat().join()).not.toContain("s3cret")
})

test("removes the placeholders of unknown values", () => {
    const link = new ExternalPlayerLink("x:{mediaTitle}{episodeNumber}{subtitleUrl}{subtitleUrls}{formattedTitle}{url}")
    link.setEpisodeNumber(0)
    expect(link.getFullUrl()).toBe("x:0")
    link.setEpisodeNumber(null)
    link.setMediaTitle("Hyouka")
    expect(link.getFullUrl()).toBe("x:HyoukaHyouka")
})
