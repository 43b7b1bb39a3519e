import { test } from "vitest"
import { until } from "../tools/running-application"
import { startConnected } from "./start-connected"

const SCRIPT = `[V4+ Styles]
Format: Name, Fontname, Fontsize, PrimaryColour, Alignment
Style: Default,Arial,100,&H00FFFFFF,5

[Events]
Format: Start, End, Style, Text
Dialogue: 0:00:00.00,9:00:00.00,Default,`

/** What libass has drawn over the film's middle, as far as one can see it. The film's own subtitles stand elsewhere. */
const READ_SUBTITLES = `(() => {
    const picture = new OffscreenCanvas(160, 90).getContext("2d", { willReadFrequently: true })
    picture.drawImage(document.querySelector("video + canvas"), 0, 0, 160, 90)
    const pixels = picture.getImageData(0, 30, 160, 30).data.filter((_, index) => index % 4 === 3)
    return pixels.some((opacity) => opacity > 0) && pixels.join()
})()`

test("no box stands for a character, whatever the subtitles' language", async () => {
    const { application, run, playing, clickButton, openAnime } = await startConnected()
    // In a window that still grows, the same box is drawn anew.
    await until("the maximized window", () => run("innerWidth >= 1024"))
    await openAnime()
    await clickButton("Episode 7 / 13")
    await playing("the film")
    await run("document.querySelector('video').pause()")
    const show = (text: string) =>
        application.server("POST", "/stand-in/events", {
            type: "videocore",
            payload: {
                type: "add-external-subtitle-track",
                payload: { type: "ass", content: SCRIPT + text, label: text, useLibassRenderer: true },
            },
        })

    await show("\ue000")
    const box = await until("a box for what no font has", () => run<string | false>(READ_SUBTITLES))
    for (const letter of "♪星한سשส") {
        await show(letter)
        await until(`no box for ${letter}`, async () => {
            const picture = await run<string | false>(READ_SUBTITLES)
            return picture && picture !== box
        })
        await show("\ue000")
        await until("the box again", async () => (await run(READ_SUBTITLES)) === box)
    }
})
