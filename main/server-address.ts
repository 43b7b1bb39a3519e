import { net } from "electron"
import { isDevelopment } from "./run-mode"

const DESKTOP_SERVER_DEFAULT_PORT = 43211
export const DESKTOP_SERVER_DEV_PORT = 43000

const PROBE_TIMEOUT = 1000

/**
 * Returns the port on which the application expects the server. `TOVARIN_SERVER_PORT` must match the port that the
 * server is configured to use, because the port is passed to the server as an argument only in development mode.
 */
export function getDesktopServerPort() {
    if (isDevelopment()) return DESKTOP_SERVER_DEV_PORT
    const port = Number.parseInt(process.env.TOVARIN_SERVER_PORT ?? "", 10)
    return port > 0 ? port : DESKTOP_SERVER_DEFAULT_PORT
}

export const getDesktopServerBaseUrl = () => `http://127.0.0.1:${getDesktopServerPort()}`

export const isDesktopServerReachable = () =>
    net.fetch(`${getDesktopServerBaseUrl()}/api/v1/status`, { signal: AbortSignal.timeout(PROBE_TIMEOUT) }).then(
        ({ ok }) => ok,
        () => false,
    )
