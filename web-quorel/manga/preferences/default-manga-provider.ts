import type { Extension } from "@/core/records/extension"
import type { ServerStatus } from "@/core/records/server-status"
import { useServerStatus } from "@/core/state/server-status"

/** Provides manga from a folder on the server, which rarely contains the requested manga. */
export const LOCAL_MANGA_PROVIDER = "local-manga"

export type MangaProviderList = Extension[] | null | undefined

/**
 * Returns the provider for manga without a selected one: the default from the settings if it's installed, or else the
 * first by name. The local provider is used only if there's no other.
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
 * Returns the selected provider of a manga, or the default one while the selected one isn't installed. The selection
 * itself doesn't change, because the server lists only some providers while it loads them.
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
