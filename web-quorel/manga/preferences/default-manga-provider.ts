import type { Extension } from "@/core/records/extension"
import type { ServerStatus } from "@/core/records/server-status"
import { useServerStatus } from "@/core/state/server-status"

/** It reads the server's own folder, which seldom holds the manga that is looked for. */
export const LOCAL_MANGA_PROVIDER = "local-manga"

export type MangaProviderList = Extension[] | null | undefined

/** The provider for manga that have none: the one set by the user, else the first that isn't local. */
export function getDefaultMangaProvider(status: ServerStatus, providers: Extension[]): string | null {
    const ids = providers.toSorted(byName).map(({ id }) => id)
    const preferred = status.settings?.manga?.defaultMangaProvider
    if (preferred && ids.includes(preferred)) return preferred
    return ids.find((id) => id && id !== LOCAL_MANGA_PROVIDER) ?? ids[0] ?? null
}

export function useDefaultMangaProvider(installed: MangaProviderList): string | null {
    const status = useServerStatus()
    return status && installed ? getDefaultMangaProvider(status, installed) : null
}

/**
 * From where a manga is read: the chosen provider, or while that is missing, the default one. The choice itself stays
 * as it is, since the server lists only some of its providers while it loads them.
 */
export function findMangaProviderInUse(
    chosen: string | undefined,
    installed: MangaProviderList,
    defaultProvider: string | null,
): string | undefined {
    return isInstalledProvider(installed, chosen) ? chosen : (defaultProvider ?? chosen)
}

export function isInstalledProvider(providers: MangaProviderList, id: string | undefined): boolean {
    return !!id && !!providers?.some((provider) => provider.id === id)
}

function byName(a: Extension, b: Extension): number {
    return (a.name ?? "").localeCompare(b.name ?? "")
}
