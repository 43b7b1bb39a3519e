import { getPgsEventKey, type PgsEvent } from "./pgs-event"

/** Seconds around the film's present place in which pictures are kept ready: a whole film's would fill a gigabyte. */
const READY_BEFORE = 10
const READY_AFTER = 30

/** The pictures of a PGS track, decoded when they come near. */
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

    /** The first of those that are due. */
    findAt(time: number): PgsEvent | undefined {
        for (const event of this.events.values()) {
            if (event.startTime <= time && time <= event.startTime + event.duration) return event
        }
    }

    /** Absent until it is decoded. */
    getPicture(event: PgsEvent): ImageBitmap | undefined {
        const picture = this.decoded.get(getPgsEventKey(event))
        return typeof picture === "object" ? picture : undefined
    }

    /** To be called as the film goes on. */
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
