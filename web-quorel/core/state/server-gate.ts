import type { ServerStatus } from "../records/server-status"

/** Reason why a page can't be shown. */
export type GateObstacle =
    "no status" | "password" | "starting" | "first run" | "updating" | "no transcoding" | "no user"

/** Returns the first reason why the page can't be shown, or undefined if it can. */
export function findGateObstacle(
    status: ServerStatus | undefined,
    token: string | undefined,
    pathname: string,
): GateObstacle | undefined {
    if (!status) return "no status"
    if (status.serverHasPassword && !token && pathname !== "/public/auth") return "password"
    if (!status.serverReady) return "starting"
    // Don't block the login page, because logging in provides the missing user.
    if (pathname.startsWith("/auth/callback")) return undefined
    if (!status.settings) return "first run"
    if (status.updating) return "updating"
    if (!status.mediastreamSettings?.transcodeEnabled && pathname.startsWith("/mediastream")) return "no transcoding"
    if (!status.user) return "no user"
}
