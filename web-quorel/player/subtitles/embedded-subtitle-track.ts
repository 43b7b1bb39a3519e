import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import { BLANK_SCRIPT } from "./libass-layer"
import type { LibassEvent } from "./libass-records"

export const PGS_CODEC = "S_HDMV/PGS"
const PLAIN_TEXT_CODEC = "S_TEXT/UTF8"

/**
 * A subtitle track that is part of the video file. Keeps all lines that were received, so that the track can be shown
 * again without the server.
 */
export class EmbeddedSubtitleTrack {
    readonly events = new Map<string, LibassEvent>()
    private readonly styles: Map<string, number>

    constructor(readonly info: MkvTrackInfo) {
        this.styles = numberStyles(info.codecPrivate ?? "")
    }

    /** Header of the ASS script that the lines belong to. */
    get header(): string {
        return this.info.codecPrivate?.slice(0, -1) || BLANK_SCRIPT
    }

    get isPlainText(): boolean {
        return this.info.codecID === PLAIN_TEXT_CODEC
    }

    get hasSeveralStyles(): boolean {
        return this.styles.size > 1
    }

    /**
     * Stores a line and returns it. Undefined if the line is already stored: after a seek, the server sends some lines
     * again.
     */
    record(event: MkvSubtitleEvent): LibassEvent | undefined {
        const key = event.extraData?._id || [event.startTime, event.duration, event.text].join(":")
        if (this.events.has(key)) return undefined
        const line = this.toLibassEvent(event)
        this.events.set(key, line)
        return line
    }

    private toLibassEvent({ startTime, duration, text, extraData }: MkvSubtitleEvent): LibassEvent {
        const read = (field: string, otherwise = 0) => Number(extraData?.[field] || otherwise)
        return {
            Start: startTime ?? 0,
            Duration: duration ?? 0,
            Style: this.styles.get(extraData?.style ?? "") ?? 1,
            Name: extraData?.name ?? "",
            MarginL: read("marginL"),
            MarginR: read("marginR"),
            MarginV: read("marginV"),
            Effect: extraData?.effect ?? "",
            Text: text ?? "",
            ReadOrder: read("readOrder", 1),
            Layer: read("layer"),
        }
    }
}

/**
 * Returns each style's number in libass, which is its position in the script's list of styles, including duplicates.
 */
function numberStyles(header: string): Map<string, number> {
    const styles = new Map<string, number>()
    const lines = header.matchAll(/^Style:([^,\r\n]*)/gm)
    let position = 0
    for (const [, name = ""] of lines) {
        position++
        if (name.trim() && !styles.has(name.trim())) styles.set(name.trim(), position)
    }
    return styles
}
