/*
 * Requests an image by setting the element's `src`, then follows its `load` and `error` events and
 * passes each change of state to a callback. A failure schedules a reload without `crossorigin`
 * until the reloads run out. Origins that turn out to need this are shared by all instances, so
 * their later images skip the failing first request.
 */
import { createLogger } from "@/core/browser/logger"

const log = createLogger("chapter-page")

const MAX_RELOADS = 3
const RELOAD_DELAY = 1000

export type ImageLoadState = "loading" | "retrying" | "loaded" | "error"

/** Origins whose images failed to load with `crossorigin`, but then loaded without it. */
const sitesWithoutCors = new Set<string>()

/** Loads an image into its element, and retries if loading fails. */
export class ImageLoad {
    private reloads = 0
    private timer: ReturnType<typeof setTimeout> | undefined
    private readonly listening = new AbortController()

    constructor(
        private readonly image: HTMLImageElement,
        private readonly url: string,
        private readonly report: (state: ImageLoadState) => void,
    ) {
        const { signal } = this.listening
        image.addEventListener("load", () => this.finish(), { signal })
        image.addEventListener("error", (error) => this.handleError(error), { signal })
        report("loading")
        if (sitesWithoutCors.has(siteOf(url))) image.removeAttribute("crossorigin")
        else image.crossOrigin = "anonymous"
        image.src = url
        // A cached image can be complete at once. Finishing here also removes the listeners, so
        // its `load` event isn't reported a second time. A broken image is complete too, but has
        // no width.
        if (image.complete && image.naturalWidth > 0) this.finish()
    }

    retry(): void {
        // The listeners are still attached after the final error, so this request can be followed
        // by three more reloads.
        this.reloads = 0
        this.report("loading")
        this.reload()
    }

    stop(): void {
        clearTimeout(this.timer)
        this.listening.abort()
    }

    private finish(): void {
        // Success after two or three reloads may just mean that a temporary failure has passed, so
        // it doesn't count.
        if (this.reloads === 1) sitesWithoutCors.add(siteOf(this.url))
        this.stop()
        this.report("loaded")
    }

    private handleError(error: Event): void {
        if (this.reloads >= MAX_RELOADS) {
            log.error("max retries reached", error)
            this.report("error")
            return
        }
        log.warning("retrying")
        this.reloads++
        this.report("retrying")
        this.timer = setTimeout(() => this.reload(), RELOAD_DELAY)
    }

    /** Reloads the image without `crossorigin`, because some sites only serve images without it. */
    private reload(): void {
        this.image.removeAttribute("crossorigin")
        this.image.src = this.url
    }
}

const siteOf = (url: string) => new URL(url, location.href).origin
