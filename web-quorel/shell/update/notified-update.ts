import { readStoredText, storeText } from "@/core/state/local-storage"

/** Notes the newest release that the server knows of. */
export function storeAvailableUpdate(version: string): void {
    storeText("latest-available-update", JSON.stringify(version))
}

/** Notes that the user has seen what there is to say about a release. */
export function storeNotifiedUpdate(version: string): void {
    storeText("notified-available-update", JSON.stringify(version))
}

export function wasNotifiedOf(version: string): boolean {
    return readStoredText("notified-available-update") === JSON.stringify(version)
}
