import type { CaptionsRenderer, CaptionsRendererTrack, VTTCue } from "media-captions"
import type { VideoCoreCaptionCustomization } from "@/core/state/video-core-settings"
import { getCaptionCustomizationValue } from "../logic/caption-styles"

export type Captions = Required<Pick<CaptionsRendererTrack, "cues" | "regions">>

export async function parseCaptions(text: string): Promise<Captions> {
    const { parseText } = await import("media-captions")
    return parseText(text, { type: "vtt" })
}

type CaptionsLibrary = typeof import("media-captions")

/** Time in ms after a resize at which the caption library repositions its cues. */
const PLACING_DELAY = 50

export class CaptionLayer {
    private readonly renderer: CaptionsRenderer
    private readonly resizes: ResizeObserver
    private placingTimer: ReturnType<typeof setTimeout> | undefined

    private constructor(
        private readonly library: CaptionsLibrary,
        private readonly wrapper: HTMLElement,
        private readonly overlay: HTMLElement,
    ) {
        // Start observing before the library does, so that this timer fires just before the library's own.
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

    /** `time` is in seconds. */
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

    /**
     * Removes the positions of the visible cues before the library repositions them. Otherwise the library would
     * mistake its own percentages for pixels, and the cues would jump.
     */
    private forgetPlaces(): void {
        for (const cue of this.overlay.querySelectorAll<HTMLElement>('[data-part="cue-display"]')) {
            for (const side of ["top", "left", "right", "bottom"]) cue.style.removeProperty(`--cue-${side}`)
        }
    }

    /** Escapes the text again, because the library turns escaped markup into real elements, whose scripts would run. */
    private makeHarmless(cue: VTTCue): VTTCue {
        const text = cue.text.replaceAll("&", "&amp;").replaceAll('"', "&amp;quot;")
        // `Object.assign` copies the members that the library has added, such as the position. It doesn't overwrite the
        // escaped text, because the browser's cue keeps its text private.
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
