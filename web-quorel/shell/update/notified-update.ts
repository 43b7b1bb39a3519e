/*
 * Remembers in local storage which release was found last and which one the user has been told
 * about.
 */
import { readStoredText, storeText } from "@/core/state/local-storage"

export function storeAvailableUpdate(version: string): void {
    storeText("latest-available-update", JSON.stringify(version))
}

export function storeNotifiedUpdate(version: string): void {
    storeText("notified-available-update", JSON.stringify(version))
}

/**
 * Compares JSON texts, quotes included. Only the latest notified version is stored, so any other
 * version counts as new.
 */
export function wasNotifiedOf(version: string): boolean {
    return readStoredText("notified-available-update") === JSON.stringify(version)
}
