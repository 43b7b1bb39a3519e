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
    /** The update channel to use instead; empty while all is well. */
    fallback: string
}

const UP: GithubStatus = { ok: true, fallback: "" }

/** The feed that the application follows until it ends. There is none in a build that knows no address. */
export async function chooseUpdateFeed(preferredChannel: string): Promise<UpdateFeed | undefined> {
    const { ok, fallback } = await fetchGithubStatus()
    const channel = ok ? preferredChannel : fallback
    // Each good address takes the place of those before it.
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

/** Whether the code host can be used. Without an answer in time it counts as up. */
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

/** Updates are programs that will run here, so they come over a connection that nobody can change. */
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
