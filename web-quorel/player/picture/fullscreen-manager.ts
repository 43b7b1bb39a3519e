import { isSafari } from "@/core/browser/browser-checks"
import { createLogger } from "@/core/browser/logger"
import { TypedEventTarget } from "../logic/typed-event-target"
import {
    canShowFullscreen,
    exitDocumentFullscreen,
    FULLSCREEN_CHANGE_EVENTS,
    isDocumentFullscreen,
    requestFullscreen,
} from "./document-fullscreen"

const log = createLogger("VIDEO CORE FULLSCREEN")

const FOCUS_DELAY = 100

/** On iPhones, browsers support full screen only for video elements. */
type AppleVideoElement = HTMLVideoElement & {
    webkitEnterFullscreen?: () => void
    webkitExitFullscreen?: () => void
    webkitDisplayingFullscreen?: boolean
}

export interface FullscreenManagerEvents {
    enterattempt: { method: "enter" }
    exitattempt: { method: "exit" }
    fullscreenchanged: { isFullscreen: boolean }
    destroyed: undefined
}

/**
 * Puts the player into full screen. Depending on the platform, this affects the application's window, the video element
 * or its container.
 */
export class FullscreenManager extends TypedEventTarget<FullscreenManagerEvents> {
    private container: HTMLElement | null = null
    private video: AppleVideoElement | null = null
    private isWindowFullscreen = false
    private readonly life = new AbortController()

    constructor(private readonly onFullscreenChange: (isFullscreen: boolean) => void) {
        super()
        const { signal } = this.life
        for (const event of FULLSCREEN_CHANGE_EVENTS) {
            document.addEventListener(event, () => this.report(), { signal })
        }
        this.followWindow()
    }

    get isFullscreen(): boolean {
        if (window.desktopBridge && this.isWindowFullscreen) return true
        if (isSafari() && this.video?.webkitDisplayingFullscreen) return true
        return isDocumentFullscreen()
    }

    setContainer(element: HTMLElement): void {
        this.container = element
    }

    setVideoElement(element: HTMLVideoElement): void {
        if (element === this.video) return
        this.video = element
        if (!isSafari()) return
        for (const event of ["webkitbeginfullscreen", "webkitendfullscreen"]) {
            element.addEventListener(event, () => this.report(), { signal: this.life.signal })
        }
    }

    toggleFullscreen(): Promise<void> {
        return this.isFullscreen ? this.exitFullscreen() : this.enterFullscreen()
    }

    async enterFullscreen(): Promise<void> {
        this.announce("enterattempt", { method: "enter" })
        const { container, video } = this
        if (!container) {
            log.warning("Container element not set")
            return
        }
        await this.attempt("enter", async () => {
            if (window.desktopBridge) this.setWindowFullscreen(true)
            else if (!canShowFullscreen(container) && video?.webkitEnterFullscreen) video.webkitEnterFullscreen()
            else await requestFullscreen(container)
        })
    }

    async exitFullscreen(): Promise<void> {
        this.announce("exitattempt", { method: "exit" })
        const { video } = this
        await this.attempt("exit", async () => {
            if (window.desktopBridge) this.setWindowFullscreen(false)
            else if (isSafari() && video?.webkitDisplayingFullscreen) video.webkitExitFullscreen?.()
            else if (isDocumentFullscreen()) await exitDocumentFullscreen()
        })
    }

    destroy(): void {
        this.life.abort()
        this.container = null
        this.video = null
        this.announce("destroyed")
    }

    private async attempt(name: "enter" | "exit", change: () => Promise<void>): Promise<void> {
        try {
            await change()
            // Focus the video, so that the player keeps receiving key presses.
            setTimeout(() => this.video?.focus({ preventScroll: true }), FOCUS_DELAY)
        } catch (error) {
            log.error(`Failed to ${name} fullscreen`, error)
        }
    }

    private followWindow(): void {
        const bridge = window.desktopBridge
        if (!bridge) return
        const unsubscribe = bridge.on("window:fullscreen", (isFullscreen) => this.noteWindowFullscreen(isFullscreen))
        this.life.signal.addEventListener("abort", () => unsubscribe?.())
        bridge.window.isFullscreen().then(
            (isFullscreen) => {
                this.isWindowFullscreen = isFullscreen
            },
            (error) => log.error("The window's state could not be read", error),
        )
    }

    private setWindowFullscreen(isFullscreen: boolean): void {
        window.desktopBridge?.window.setFullscreen(isFullscreen)
        this.noteWindowFullscreen(isFullscreen)
    }

    /** Ignores repeated states, because the window also reports the changes that the player itself has made. */
    private noteWindowFullscreen(isFullscreen: boolean): void {
        if (isFullscreen === this.isWindowFullscreen) return
        this.isWindowFullscreen = isFullscreen
        this.report()
    }

    private report(): void {
        const { isFullscreen } = this
        log.info("Fullscreen state changed:", isFullscreen)
        this.announce("fullscreenchanged", { isFullscreen })
        this.onFullscreenChange(isFullscreen)
    }
}
