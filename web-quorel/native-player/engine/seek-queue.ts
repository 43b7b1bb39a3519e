import type { MpvVortaSeekMode } from "@/core/records/mpv-vorta"

interface Seek {
    seconds: number
    mode: MpvVortaSeekMode
    resolve: () => void
    reject: (error: unknown) => void
}

/** One seek is with the engine and one waits: whoever drags along the timeline gets where the drag has come to. */
export class SeekQueue {
    private waiting: Seek | undefined
    private isSending = false

    constructor(private readonly send: (seconds: number, mode: MpvVortaSeekMode) => Promise<unknown>) {}

    /** Completes also when a later seek has taken its place. */
    seek(seconds: number, mode: MpvVortaSeekMode): Promise<void> {
        this.drop()
        return new Promise((resolve, reject) => {
            this.waiting = { seconds, mode, resolve, reject }
            void this.flush()
        })
    }

    drop(): void {
        this.waiting?.resolve()
        this.waiting = undefined
    }

    private async flush(): Promise<void> {
        if (this.isSending) return
        this.isSending = true
        while (this.waiting) {
            const { seconds, mode, resolve, reject } = this.waiting
            this.waiting = undefined
            await this.send(seconds, mode).then(() => resolve(), reject)
        }
        this.isSending = false
    }
}
