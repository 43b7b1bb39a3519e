import type { Received } from "./received"

/** One page of the anime or manga that an extension offers. */
export type CustomSourceListResult<Media> = Received<{
    media: Media[]
    /** Absent or 0 for a single page. */
    totalPages: number
}>

export interface CustomSourceListRequest {
    /** The extension's id; empty when none is chosen. */
    provider: string
    search: string
    /** From 1. */
    page: number
    perPage: number
}
