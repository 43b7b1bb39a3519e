import type { Received } from "./received"

/** The server's memory usage. Sizes are in bytes. */
export type MemoryStats = Received<{
    heapAlloc: number
    heapInuse: number
    heapSys: number
    /** All memory allocated since the server started, including freed memory. */
    totalAlloc: number
    numGoroutine: number
    numGC: number
}>
