import { useAtomValue } from "jotai"
import type { Extension } from "@/core/records/extension"
import type { ServerStatus } from "@/core/records/server-status"
import { useServerStatus } from "@/core/state/server-status"
import { mangaPreferencesSyncedAtom } from "./manga-preferences"

/** It reads the server's own folder, which seldom holds the manga that is looked for. */
export const LOCAL_MANGA_PROVIDER = "local-manga"

export type MangaProviderList = Extension[] | null | undefined

/** The provider for manga that have none: the one set by the user, else the first that isn't local. */
export function getDefaultMangaProvider(status: ServerStatus, providers: Extension[]): string | null {
    const ids = providers.map(({ id }) => id)
    const preferred = status.settings?.manga?.defaultMangaProvider
    if (preferred && ids.includes(preferred)) return preferred
    return ids.find((id) => id && id !== LOCAL_MANGA_PROVIDER) ?? ids[0] ?? null
}

/** Null also while a choice made on another device could still be overwritten by it. */
export function useStorableDefaultMangaProvider(providers: MangaProviderList): string | null {
    const status = useServerStatus()
    const isSynced = useAtomValue(mangaPreferencesSyncedAtom)
    if (!isSynced || !status || !providers) return null
    return getDefaultMangaProvider(status, [...providers].sort(byName))
}

export function isInstalledProvider(providers: MangaProviderList, id: string | undefined): boolean {
    return !!id && !!providers?.some((provider) => provider.id === id)
}

function byName(a: Extension, b: Extension): number {
    return (a.name ?? "").localeCompare(b.name ?? "")
}
