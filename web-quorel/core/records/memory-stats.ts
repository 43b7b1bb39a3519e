import type { Received } from "./received"

/** The server's memory. Sizes are in bytes. */
export type MemoryStats = Received<{
    heapAlloc: number
    heapInuse: number
    heapSys: number
    /** Ever allocated. */
    totalAlloc: number
    numGoroutine: number
    numGC: number
}>
