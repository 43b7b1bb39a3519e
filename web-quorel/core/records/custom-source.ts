import type { Received } from "./received"

/** A page of anime or manga from a custom source extension. */
export type CustomSourceListResult<Media> = Received<{
    media: Media[]
    /** If absent or 0, there is only one page. */
    totalPages: number
}>

export interface CustomSourceListRequest {
    /** The extension's ID. */
    provider: string
    search: string
    /** Starts at 1. */
    page: number
    perPage: number
}
