import type { Received } from "./received"

export type LatestUpdate = Received<{
    /** Absent when the server knows of none. */
    release: Received<{
        version: string
        tag_name: string
        /** The release's page. */
        html_url: string
        /** Release notes in Markdown. */
        body: string
        assets: Received<{
            name: string
            browser_download_url: string
        }>[]
    }>
    /** What the server runs. */
    current_version: string
}>

export type ChangelogEntry = Received<{
    version: string
    lines: string[]
}>

export interface InstallLatestUpdateRequest {
    fallback_destination: string
}

export interface DownloadReleaseRequest {
    destination: string
    download_url: string
}

export type DownloadReleaseReply = Received<{
    /** The folder that holds the release. */
    destination: string
    error: string
}>

export interface DownloadMacQuorelUpdateRequest {
    download_url: string
    version: string
}
