import { session } from "electron"
import { isClientAddress } from "./client-address"

const OPEN_TO_ALL = ["fullscreen", "clipboard-sanitized-write"]

const isGranted = (permission: string, address: string) => OPEN_TO_ALL.includes(permission) || isClientAddress(address)

/**
 * Limits the permissions of embedded sites. Without these handlers, Electron grants everything to every site, including
 * camera, microphone and location.
 */
export function guardPermissions() {
    session.defaultSession.setPermissionCheckHandler((_page, permission, origin, { requestingUrl = origin }) =>
        isGranted(permission, requestingUrl),
    )
    session.defaultSession.setPermissionRequestHandler((_page, permission, decide, { requestingUrl }) =>
        decide(isGranted(permission, requestingUrl)),
    )
}
