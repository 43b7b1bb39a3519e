import { runWhenIdle } from "@/core/browser/run-when-idle"
import type { MkvSubtitleEvent } from "@/core/records/mkv-metadata"
import type { SubtitleEventBatch } from "@/core/records/playback-info"

/** Implemented by `SubtitleManager`. */
interface SubtitleReceiver {
    onSubtitleEvents(events: MkvSubtitleEvent[]): Promise<void>
}

const LONGEST_WAIT = 300

/**
 * Passes the subtitles that the server sends during a playback to the playback's subtitle manager, mostly in batches.
 * Until the manager exists, the subtitles are queued.
 */
export class SubtitleDelivery {
    private waiting: SubtitleEventBatch[] = []
    private receiver: SubtitleReceiver | null = null
    /**
     * The previous playback's receiver, which must not receive the current playback's events. Null once the current
     * playback has its own receiver.
     */
    private retired: SubtitleReceiver | null = null
    /**
     * Generation number of the latest events. The server increases it with each seek. Undefined until events arrive.
     */
    private generation: number | undefined
    private cancelFlush: (() => void) | undefined

    constructor(private playbackId = "") {}

    /** Switches to another playback. Queued and later events of other playbacks are dropped. */
    reset(playbackId: string): void {
        this.playbackId = playbackId
        this.generation = undefined
        this.retired = this.receiver ?? this.retired
        this.receiver = null
        this.dropWaiting()
    }

    /**
     * Accepts lower generation numbers again, because the server may restart the numbering during a playback. Queued
     * events are kept.
     */
    restartGenerations(): void {
        this.generation = undefined
    }

    setReceiver(receiver: SubtitleReceiver | null): void {
        if (receiver && receiver === this.retired) return
        this.receiver = receiver
        if (!receiver) return
        this.retired = null
        this.flush()
    }

    receive(payload: SubtitleEventBatch | MkvSubtitleEvent[] | MkvSubtitleEvent | null | undefined): void {
        const batch = this.asBatch(payload)
        const { generation } = this
        if (batch.playbackId !== this.playbackId) return
        if (generation !== undefined && batch.generationId < generation) return

        const isNewGeneration = batch.generationId !== generation
        if (isNewGeneration && generation !== undefined) this.dropWaiting()
        this.generation = batch.generationId
        if (!batch.events?.length) return
        // Deliver the first events after a start or seek immediately, because some may already be due.
        if (isNewGeneration && this.receiver) {
            void this.receiver.onSubtitleEvents(batch.events)
            return
        }
        this.waiting.push(batch)
        this.scheduleFlush()
    }

    dropWaiting(): void {
        this.waiting = []
        this.cancelFlush?.()
    }

    private asBatch(payload: Parameters<SubtitleDelivery["receive"]>[0]): SubtitleEventBatch {
        if (payload && "events" in payload) return payload
        const events = Array.isArray(payload) ? payload : payload ? [payload] : []
        return { events, playbackId: this.playbackId, generationId: this.generation ?? 0, seekTime: 0 }
    }

    private scheduleFlush(): void {
        if (this.cancelFlush) return
        const cancelIdle = runWhenIdle(() => this.flush(), LONGEST_WAIT)
        const timer = setTimeout(() => this.flush(), LONGEST_WAIT)
        this.cancelFlush = () => {
            cancelIdle()
            clearTimeout(timer)
            this.cancelFlush = undefined
        }
    }

    private flush(): void {
        this.cancelFlush?.()
        if (!this.receiver || this.waiting.length === 0) return
        const events = this.waiting.flatMap((batch) => batch.events ?? [])
        this.waiting = []
        void this.receiver.onSubtitleEvents(events)
    }
}
