import type { Received } from "./received"

export type LatestUpdate = Received<{
    /** The release to update to. Absent if no update is available. */
    release: Received<{
        version: string
        tag_name: string
        /** URL of the release page. */
        html_url: string
        /** Release notes. List items start with "-". */
        body: string
        assets: Received<{
            name: string
            browser_download_url: string
        }>[]
    }>
    /** Version of the running server. */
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
    /** Folder that contains the downloaded release. */
    destination: string
    error: string
}>

export interface DownloadMacQuorelUpdateRequest {
    download_url: string
    version: string
}
