import { test } from "vitest"
import { until } from "../tools/running-application"
import { startConnected } from "./start-connected"

const SCRIPT = `[V4+ Styles]
Format: Name, Fontname, Fontsize, PrimaryColour, Alignment
Style: Default,Arial,100,&H00FFFFFF,5

[Events]
Format: Start, End, Style, Text
Dialogue: 0:00:00.00,9:00:00.00,Default,`

/**
 * Returns the opacity of each pixel of the test's subtitles, or false if none are visible. Reads only the middle of the
 * video, because the video's own subtitles appear elsewhere.
 */
const READ_SUBTITLES = `(() => {
    const picture = new OffscreenCanvas(160, 90).getContext("2d", { willReadFrequently: true })
    picture.drawImage(document.querySelector("video + canvas"), 0, 0, 160, 90)
    const pixels = picture.getImageData(0, 30, 160, 30).data.filter((_, index) => index % 4 === 3)
    return pixels.some((opacity) => opacity > 0) && pixels.join()
})()`

test("renders characters of several writing systems, instead of the box for missing characters", async () => {
    const { application, run, playing, clickButton, openAnime } = await startConnected()
    // Wait for the final window size, because resizing the window would change the pixels that the test compares.
    await until("the maximized window", () => run("innerWidth >= 1024"))
    await openAnime()
    await clickButton("Episode 7 / 13")
    await playing("the video")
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
    const box = await until("the box for a missing character", () => run<string | false>(READ_SUBTITLES))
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
