import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import { readSampleFile } from "./sample-folder"
import type { SubtitleEvent } from "./sample-video"

const CANVAS = { width: 1920, height: 1080 }
const MARGIN = 60

/** A subtitle track that consists of images, as on discs. */
export const PICTURE_TRACK: MkvTrackInfo = {
    number: 9,
    name: "English (disc)",
    language: "eng",
    languageIETF: "en",
    codecID: "S_HDMV/PGS",
    codecPrivate: "",
    default: true,
    forced: false,
}

/**
 * Replaces each subtitle line with its image, `pictures/N.png`, where N is the line's number in the script. Omits lines
 * without an image.
 */
export function toPictureEvents(lines: SubtitleEvent[]): MkvSubtitleEvent[] {
    return lines.flatMap(({ startTime, duration, extraData }) => {
        const picture = readSampleFile(`pictures/${extraData.readOrder}.png`)
        if (!picture) return []
        // A PNG's first chunk starts with its width and height.
        const [width, height] = [picture.readUInt32BE(16), picture.readUInt32BE(20)]
        return {
            trackNumber: PICTURE_TRACK.number,
            startTime,
            duration,
            text: `data:image/png;base64,${picture.toString("base64")}`,
            codecID: PICTURE_TRACK.codecID,
            extraData: {
                width: String(width),
                height: String(height),
                x: String(Math.round((CANVAS.width - width) / 2)),
                y: String(CANVAS.height - MARGIN - height),
                canvas_width: String(CANVAS.width),
                canvas_height: String(CANVAS.height),
            },
        }
    })
}
