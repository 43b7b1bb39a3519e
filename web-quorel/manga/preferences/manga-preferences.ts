import { atom } from "jotai"
import type { MangaPreferenceEntry, MangaPreferences } from "@/core/records/manga"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { isRecord, isText, pickMembers } from "@/core/state/stored-values"

/** The selected provider of each manga, by media ID. */
export type MangaEntryProviders = { [mediaId: string]: string }

/** Selects which of a manga's chapters are shown. */
export interface MangaEntryFilter {
    scanlators: string[]
    /** Empty if chapters in all languages are shown. */
    language: string
}

/** The keys combine media ID and provider, such as "21$dex". */
export type MangaEntryFilters = { [mediaIdAndProvider: string]: MangaEntryFilter }

/** This device's copy of the selected providers, which the server shares between devices. */
export const mangaEntryProviderAtom = checkedStoredAtom<MangaEntryProviders>("tov-manga-entry-provider", {}, (stored) =>
    pickMembers(stored, isText),
)

export const mangaEntryFiltersAtom = checkedStoredAtom<MangaEntryFilters>("tov-manga-entry-filters", {}, (stored) =>
    pickMembers(stored, isFilter),
)

/**
 * True once this device has received the server's preferences. Until then, don't save defaults, because they could
 * replace selections made on other devices.
 */
export const mangaPreferencesSyncedAtom = atom(false)

export function toMangaPreferences(providers: MangaEntryProviders, filters: MangaEntryFilters): MangaPreferences {
    const entries: { [mediaId: string]: Required<MangaPreferenceEntry> } = {}
    for (const [mediaId, provider] of Object.entries(providers)) {
        entries[Number(mediaId)] = { provider, filters: {} }
    }
    for (const [key, filter] of Object.entries(filters)) {
        const separator = key.indexOf("$")
        const mediaId = Number(key.slice(0, separator))
        const provider = key.slice(separator + 1)
        if (separator < 1 || !Number.isInteger(mediaId) || mediaId <= 0 || !provider) continue
        entries[mediaId] ??= { provider: "", filters: {} }
        entries[mediaId].filters = { ...entries[mediaId].filters, [provider]: completeFilter(filter) }
    }
    return { entries }
}

export function fromMangaPreferences(preferences: MangaPreferences | null | undefined) {
    const providers: MangaEntryProviders = {}
    const filters: MangaEntryFilters = {}
    for (const [mediaId, entry] of Object.entries(preferences?.entries ?? {})) {
        if (entry?.provider) providers[mediaId] = entry.provider
        for (const [provider, filter] of Object.entries(entry?.filters ?? {})) {
            filters[getMangaFilterKey(mediaId, provider)] = completeFilter(filter)
        }
    }
    return { providers, filters }
}

export function getMangaFilterKey(mediaId: number | string, provider: string): string {
    return `${mediaId}$${provider}`
}

function isFilter(value: unknown): value is MangaEntryFilter {
    return (
        isRecord(value) && Array.isArray(value.scanlators) && value.scanlators.every(isText) && isText(value.language)
    )
}

function completeFilter(filter: { scanlators?: string[] | null; language?: string | null } | null): MangaEntryFilter {
    return { scanlators: filter?.scanlators ?? [], language: filter?.language ?? "" }
}
