import type { MpvVortaSeekMode } from "@/core/records/mpv-vorta"

interface Seek {
    seconds: number
    mode: MpvVortaSeekMode
    resolve: () => void
    reject: (error: unknown) => void
}

/**
 * Sends one seek at a time. If several are requested while one is running, only the latest of them is sent afterwards.
 */
export class SeekQueue {
    private waiting: Seek | undefined
    private isSending = false

    constructor(private readonly send: (seconds: number, mode: MpvVortaSeekMode) => Promise<unknown>) {}

    /** Also resolves if a later seek replaces this one. */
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
