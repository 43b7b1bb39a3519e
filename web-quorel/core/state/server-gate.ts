import type { ServerStatus } from "../records/server-status"

/** What stands before every page until the server can serve it. */
export type GateObstacle =
    "no status" | "password" | "starting" | "first run" | "updating" | "no transcoding" | "no user"

/** The first thing that keeps a page from being shown, if there is one. */
export function findGateObstacle(
    status: ServerStatus | undefined,
    token: string | undefined,
    pathname: string,
): GateObstacle | undefined {
    if (!status) return "no status"
    if (status.serverHasPassword && !token && pathname !== "/public/auth") return "password"
    if (!status.serverReady) return "starting"
    // The login page gives the server the user that it lacks.
    if (pathname.startsWith("/auth/callback")) return undefined
    if (!status.settings) return "first run"
    if (status.updating) return "updating"
    if (!status.mediastreamSettings?.transcodeEnabled && pathname.startsWith("/mediastream")) return "no transcoding"
    if (!status.user) return "no user"
}
