import type { CaptionsRenderer, CaptionsRendererTrack, VTTCue } from "media-captions"
import type { VideoCoreCaptionCustomization } from "@/core/state/video-core-settings"
import { getCaptionCustomizationValue } from "../logic/caption-styles"

export type Captions = Required<Pick<CaptionsRendererTrack, "cues" | "regions">>

export async function parseCaptions(text: string): Promise<Captions> {
    const { parseText } = await import("media-captions")
    return parseText(text, { type: "vtt" })
}

type CaptionsLibrary = typeof import("media-captions")

/** Milliseconds after a resize at which the renderer places its cues anew. */
const PLACING_DELAY = 50

/** Text captions over a film. */
export class CaptionLayer {
    private readonly renderer: CaptionsRenderer
    private readonly resizes: ResizeObserver
    private placingTimer: ReturnType<typeof setTimeout> | undefined

    private constructor(
        private readonly library: CaptionsLibrary,
        private readonly wrapper: HTMLElement,
        private readonly overlay: HTMLElement,
    ) {
        // Observing before the renderer does, this timer runs just before its own.
        this.resizes = new ResizeObserver(() => {
            clearTimeout(this.placingTimer)
            this.placingTimer = setTimeout(() => this.forgetPlaces(), PLACING_DELAY)
        })
        this.resizes.observe(overlay)
        this.renderer = new library.CaptionsRenderer(overlay)
    }

    static async start(video: HTMLVideoElement): Promise<CaptionLayer> {
        const [library] = await Promise.all([
            import("media-captions"),
            import("media-captions/styles/captions.css"),
            import("media-captions/styles/regions.css"),
        ])
        const wrapper = createCover("video-core-captions-wrapper")
        const overlay = createCover("video-core-captions-overlay")
        wrapper.append(overlay)
        video.parentElement?.append(wrapper)
        return new CaptionLayer(library, wrapper, overlay)
    }

    show({ cues, regions }: Captions): void {
        this.renderer.changeTrack({ regions, cues: cues.map((cue) => this.makeHarmless(cue)) })
    }

    /** Seconds. */
    setTime(time: number): void {
        this.renderer.currentTime = time
    }

    reset(): void {
        this.renderer.reset()
    }

    applyStyles(customization: VideoCoreCaptionCustomization): void {
        const read = <Field extends keyof VideoCoreCaptionCustomization>(field: Field) =>
            getCaptionCustomizationValue(customization, field)
        const opacity = Math.round(read("backgroundOpacity") * 255)
        const blur = read("textShadow")
        const styles: Record<string, string> = {
            "--overlay-padding": "3%",
            "--cue-color": read("textColor"),
            "--cue-bg-color": `${read("backgroundColor")}${opacity.toString(16).padStart(2, "0")}`,
            "--cue-text-shadow": blur === 0 ? "none" : `1px 1px ${blur}px ${read("textShadowColor") || "#000000"}`,
        }
        if (read("fontSize")) styles["--cue-font-size"] = `calc(var(--overlay-height) / 100 * ${read("fontSize")})`
        for (const [name, value] of Object.entries(styles)) this.overlay.style.setProperty(name, value)
    }

    destroy(): void {
        this.resizes.disconnect()
        clearTimeout(this.placingTimer)
        this.renderer.destroy()
        this.wrapper.remove()
    }

    /** The renderer would take its own percentages for a cue author's pixels, and the cues on screen would jump. */
    private forgetPlaces(): void {
        for (const cue of this.overlay.querySelectorAll<HTMLElement>('[data-part="cue-display"]')) {
            for (const side of ["top", "left", "right", "bottom"]) cue.style.removeProperty(`--cue-${side}`)
        }
    }

    /** The renderer turns escaped markup into elements, and what they say runs. */
    private makeHarmless(cue: VTTCue): VTTCue {
        const text = cue.text.replaceAll("&", "&amp;").replaceAll('"', "&amp;quot;")
        // Times and text belong to the browser's cue and can't be copied; the place on the screen is the library's.
        return Object.assign(new this.library.VTTCue(cue.startTime, cue.endTime, text), cue)
    }
}

function createCover(id: string): HTMLElement {
    const cover = document.createElement("div")
    cover.id = id
    cover.className =
        "pointer-events-none absolute inset-0 z-10 overflow-hidden transition-transform duration-300 ease-in-out will-change-transform"
    return cover
}
