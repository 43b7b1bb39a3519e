import { net } from "electron"
import { createScopedLogger, mainLog, messageOf } from "./log"

const log = createScopedLogger("Updater")

const DEFAULT_UPDATE_FEED_URL = import.meta.env.VITE_DEFAULT_UPDATE_FEED_URL
const UPDATE_SERVICE_URL = import.meta.env.VITE_UPDATE_SERVICE_URL

const STATUS_TIMEOUT = 5000

export interface UpdateFeed {
    url: string
    allowPrerelease: boolean
}

interface GithubStatus {
    ok: boolean
    /** Update channel to use while GitHub is down. Empty if GitHub is up. */
    fallback: string
}

const UP: GithubStatus = { ok: true, fallback: "" }

/**
 * Returns the update feed for the preferred channel, or for a fallback channel while GitHub is down. Undefined if no
 * valid URL is configured.
 */
export async function chooseUpdateFeed(preferredChannel: string): Promise<UpdateFeed | undefined> {
    const { ok, fallback } = await fetchGithubStatus()
    const channel = ok ? preferredChannel : fallback
    // Each valid URL overrides the previous ones.
    const url = [DEFAULT_UPDATE_FEED_URL, getServiceFeedURL(channel), process.env.UPDATES_URL].reduce<string>(
        (chosen, candidate) => (candidate ? normalizeUpdateFeedURL(candidate, chosen) : chosen),
        "",
    )
    return url ? { url, allowPrerelease: channel === "tovarin_nightly" } : undefined
}

function getServiceFeedURL(channel: string): string | undefined {
    if (!UPDATE_SERVICE_URL) return
    if (channel === "tovarin") return `${UPDATE_SERVICE_URL}/api/updates/stable/`
    if (channel === "tovarin_nightly") return `${UPDATE_SERVICE_URL}/api/updates/nightly/`
}

/**
 * Returns whether GitHub is available and, if not, which update channel to use instead. GitHub counts as available
 * unless the update service reports an outage.
 */
export async function fetchGithubStatus(): Promise<GithubStatus> {
    if (!UPDATE_SERVICE_URL) return UP
    try {
        const response = await net.fetch(`${UPDATE_SERVICE_URL}/api/github-status`, {
            signal: AbortSignal.timeout(STATUS_TIMEOUT),
        })
        if (!response.ok) return UP
        const { status, fallback, description } = (await response.json()) as Record<string, unknown>
        if (status !== "down") return UP
        const channel = String(fallback || "tovarin")
        log.warn("Using fallback update channel", { channel, reason: description })
        return { ok: false, fallback: channel }
    } catch {
        return UP
    }
}

/**
 * Returns the candidate if it's an HTTPS URL, otherwise the fallback. Updates are programs, so they must be protected
 * from changes in transit.
 */
export function normalizeUpdateFeedURL(candidate: string, fallbackURL: string): string {
    try {
        const { protocol, host, href } = new URL(candidate)
        if (protocol === "https:" && host) return href
        throw new Error("update feeds must use https")
    } catch (error) {
        mainLog.warn(`[Quorel] Ignoring update feed URL ${candidate}: ${messageOf(error)}`)
        return fallbackURL
    }
}
