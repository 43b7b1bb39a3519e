import type { Extension } from "@/core/records/extension"
import type { ServerStatus } from "@/core/records/server-status"
import { useServerStatus } from "@/core/state/server-status"

/** ID of the provider that reads manga from a folder on the server. */
export const LOCAL_MANGA_PROVIDER = "local-manga"

export type MangaProviderList = Extension[] | null | undefined

/**
 * Returns the default provider from the settings if it's installed. Otherwise, returns the first provider by name, and
 * the local provider only if there's no other.
 */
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
 * Returns the provider from which a manga is read: the selected one, or the default if the selected one isn't
 * installed. The selection is kept, because a missing provider may reappear once the server has loaded all of them.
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
