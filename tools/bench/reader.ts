import { setTimeout as pause } from "node:timers/promises"
import type { RecordedFrame } from "../../stand-in/desktop/page-recording"
import { until } from "../running-application"
import { median, print } from "./figures"
import { click, type MeasuredPage, withApplication } from "./measured-page"
import { measureLateFrames, measureScrolling, turnWheel } from "./scrolling"

/** A manga with realistic images as its pages. */
const MANGA = 30007
const ADDRESS = `/manga/entry?id=${MANGA}`
const SOURCE = "paper-harbour"
/** A source that doesn't report the size of its pages. */
const VAGUE_SOURCE = "tsubame-shelf"
/** Number of the first chapter that the user hasn't read. */
const CHAPTER = "199"

const OPENED_CHAPTERS = 5
const TURNED_PAGES = 9
const SCROLLS = 3
const ZOOM_STEPS = 40
const CTRL = 2

interface Reading {
    provider?: string
    mode: "paged" | "long-strip"
    pageIndex: number
}

export async function measureReader() {
    await withApplication({ STAND_IN_LIBRARY: "normal" }, async (page) => {
        await page.command("Page.addScriptToEvaluateOnNewDocument", { source: READER_PROBE })
        print("chapter-open", await openChapters(page), "ms")
        print("page-turn", await turnPages(page), "ms")
        print("strip-shift", await watchStrip(page), "px")
        print("strip-scroll-dropped", await scrollStrip(page), "%")
        print("zoom-dropped", await zoom(page), "%")
    })
}

/**
 * Records when the user last clicked or pressed a key, and the position of a page in the long strip while the other
 * pages load.
 */
const READER_PROBE = `
    for (const type of ["click", "keydown"]) {
        addEventListener(type, ({ timeStamp }) => (bench.acted = performance.timeOrigin + timeStamp), true)
    }
    bench.followPage = (index) => {
        const places = []
        const look = () => {
            const page = document.getElementById("page-" + index)
            const view = document.querySelector("[data-chapter-vertical-reader]")
            if (page) places.push(page.getBoundingClientRect().top - view.getBoundingClientRect().top)
            if (page && !document.querySelector("[data-is-loading=true]")) bench.places = places
            else requestAnimationFrame(look)
        }
        look()
    }
    /** Returns the brightness of an image's center, from 0 to 255. */
    bench.measureBrightness = async (picture) => {
        const bytes = Uint8Array.from(atob(picture), (letter) => letter.charCodeAt(0))
        const bitmap = await createImageBitmap(new Blob([bytes]))
        const canvas = new OffscreenCanvas(1, 1).getContext("2d")
        const { width, height } = bitmap
        canvas.drawImage(bitmap, width * 0.4, height * 0.2, width * 0.2, height * 0.6, 0, 0, 1, 1)
        return canvas.getImageData(0, 0, 1, 1).data[1]
    }
`

/**
 * Measures the time from the click until the reader shows a page. Detects the page by its brightness, because the
 * screen before it is dark.
 */
async function openChapters(page: MeasuredPage) {
    const times: number[] = []
    while (times.length < OPENED_CHAPTERS) {
        await prepare(page, { mode: "paged", pageIndex: 1 })
        await page.run(`localStorage.removeItem("tov-manga-chapter")`)
        await load(page)
        await until("the chapters", () => page.run(`document.body.textContent.includes("Continue reading")`))
        await pause(1500)
        const frames = await record(page, 3000, () => click(page, "button", "Continue reading"))
        const brightness = await Promise.all(
            frames.map(({ picture }) => page.run<number>(`bench.measureBrightness("${picture}")`)),
        )
        const lastDark = brightness.findLastIndex((each) => each < (brightness.at(-1) ?? 0) / 2)
        times.push(await timeOf(page, frames[lastDark + 1]))
    }
    return median(times)
}

/** Measures the time from the key press to the frame after which nothing changes. */
async function turnPages(page: MeasuredPage) {
    await read(page, { mode: "paged", pageIndex: 0 })
    // Stop the animations behind the reader, because recording their frames would delay the frame that is measured.
    await page.run("document.getAnimations().forEach((animation) => animation.cancel())")
    const times: number[] = []
    while (times.length < TURNED_PAGES) {
        const frames = await record(page, 1000, () => page.press("ArrowRight"))
        times.push(
            await timeOf(
                page,
                frames.find(({ picture }) => picture === frames.at(-1)?.picture),
            ),
        )
    }
    return median(times)
}

async function watchStrip(page: MeasuredPage) {
    const pageIndex = 14
    await prepare(page, { provider: VAGUE_SOURCE, mode: "long-strip", pageIndex })
    await load(page)
    await page.run(`bench.followPage(${pageIndex})`)
    const places = await until("all pages", () => page.run<number[]>("bench.places"))
    return Math.max(...places) - Math.min(...places)
}

async function scrollStrip(page: MeasuredPage) {
    const shares: number[] = []
    while (shares.length < SCROLLS) {
        await read(page, { mode: "long-strip", pageIndex: 0 })
        const height = await page.run<number>(`document.querySelector("[data-chapter-vertical-reader]").scrollHeight`)
        shares.push(await measureScrolling(page, height))
    }
    return median(shares)
}

/** Measures zooming in as far as possible and out again. */
async function zoom(page: MeasuredPage) {
    await read(page, { mode: "paged", pageIndex: 1 })
    return measureLateFrames(page, async () => {
        for (let step = 0; step < ZOOM_STEPS; step++) await turnWheel(page, step < ZOOM_STEPS / 2 ? -100 : 100, CTRL)
    })
}

/** Opens the chapter and waits until all its pages have loaded. */
async function read(page: MeasuredPage, reading: Reading) {
    await prepare(page, reading)
    await load(page)
    await until("all pages", () =>
        page.run(`!!document.querySelector("[id^=page-]") && !document.querySelector("[data-is-loading=true]")`),
    )
    await pause(1500)
}

/** Stores the reader's state, so that the manga's page opens the chapter on its next load, as after a restart. */
async function prepare(page: MeasuredPage, { provider = SOURCE, mode, pageIndex }: Reading) {
    const { data } = (await page.application.server("POST", "/api/v1/manga/chapters", {
        mediaId: MANGA,
        provider,
    })) as {
        data: { chapters: { id: string; chapter: string }[] }
    }
    const chapterId = data.chapters.find(({ chapter }) => chapter === CHAPTER)?.id
    const stored = {
        "tov-manga-chapter": { chapterId, chapterNumber: CHAPTER, provider, mediaId: MANGA },
        "tov-manga-resume-locations": { [MANGA]: { chapterId, provider, pageIndex, updatedAt: Date.now() } },
        "tov-manga-entry-reader-settings": {},
        "tov-manga-reading-mode": mode,
        "tov-manga-page-fit": mode === "paged" ? "contain" : "larger",
    }
    await page.run(`Object.entries(${JSON.stringify(stored)}).forEach(([key, value]) =>
        localStorage.setItem(key, JSON.stringify(value)))`)
}

const load = ({ application, window }: MeasuredPage) => application.execute("load", window, `app://-${ADDRESS}`)

/** Records what the page shows during and after an action. */
async function record({ application, window }: MeasuredPage, duration: number, act: () => Promise<void>) {
    const frames = application.execute("record", window, duration)
    await pause(200)
    await act()
    return frames
}

/** Returns the time from the user's last action to a frame. */
const timeOf = async (page: MeasuredPage, frame: RecordedFrame | undefined) =>
    (frame?.time ?? Number.NaN) - (await page.run<number>("bench.acted"))
