import { getPgsEventKey, type PgsEvent } from "./pgs-event"

/**
 * Seconds before and after the playback position for which images are kept decoded. All images of a video together
 * could take up a gigabyte.
 */
const READY_BEFORE = 10
const READY_AFTER = 30

/** The images of a PGS track, which are only decoded near the playback position. */
export class PgsPictures {
    private readonly events = new Map<string, PgsEvent>()
    private readonly decoded = new Map<string, ImageBitmap | "under way" | "broken">()

    constructor(
        private readonly decode: (dataUrl: string) => Promise<ImageBitmap>,
        private readonly onFailure: (error: unknown) => void,
    ) {}

    add(event: PgsEvent): void {
        const key = getPgsEventKey(event)
        if (!this.events.has(key)) this.events.set(key, event)
    }

    /** Returns the first event that is visible at this time. */
    findAt(time: number): PgsEvent | undefined {
        for (const event of this.events.values()) {
            if (event.startTime <= time && time <= event.startTime + event.duration) return event
        }
    }

    /** Returns undefined if the image isn't decoded. */
    getPicture(event: PgsEvent): ImageBitmap | undefined {
        const picture = this.decoded.get(getPgsEventKey(event))
        return typeof picture === "object" ? picture : undefined
    }

    /** Decodes the images near this time and releases all others. Call this repeatedly during playback. */
    keepReadyAround(time: number): void {
        for (const [key, { startTime, duration, imageData }] of this.events) {
            const isNear = startTime + duration > time - READY_BEFORE && startTime < time + READY_AFTER
            if (isNear) void this.prepare(key, imageData)
            else this.release(key)
        }
    }

    clear(): void {
        for (const key of this.events.keys()) this.release(key)
        this.events.clear()
    }

    private async prepare(key: string, imageData: string): Promise<void> {
        if (this.decoded.has(key)) return
        this.decoded.set(key, "under way")
        try {
            const picture = await this.decode(imageData)
            if (this.decoded.get(key) === "under way") this.decoded.set(key, picture)
            else picture.close()
        } catch (error) {
            if (this.decoded.get(key) === "under way") this.decoded.set(key, "broken")
            this.onFailure(error)
        }
    }

    private release(key: string): void {
        const picture = this.decoded.get(key)
        if (typeof picture === "object") picture.close()
        this.decoded.delete(key)
    }
}
