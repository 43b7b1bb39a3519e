import { useStore } from "jotai"
import { loadMangaProviders, useUninstallExternalExtension } from "@/core/api/extension-management"
import type { Extension } from "@/core/records/extension"
import { serverStatusAtom } from "@/core/state/server-status"
import { getDefaultMangaProvider, LOCAL_MANGA_PROVIDER } from "@/manga/preferences/default-manga-provider"
import { mangaPreferencesSyncedAtom } from "@/manga/preferences/manga-preferences"
import { useReplaceMangaProviders } from "@/manga/preferences/use-replace-manga-providers"

/**
 * Provides a function that uninstalls an extension. Manga that were read from it switch to another provider, if
 * possible.
 */
export function useUninstallExtension({ type }: Extension) {
    const { mutateAsync, isPending } = useUninstallExternalExtension()
    const replaceProviders = useReplaceMangaProviders()
    const store = useStore()

    /**
     * Returns the provider that replaces the uninstalled one. The local provider is never a replacement, because it
     * rarely has the same manga, and the uninstalled provider may be installed again.
     */
    async function findReplacement(id: string): Promise<string | undefined> {
        if (type !== "manga-provider" || !store.get(mangaPreferencesSyncedAtom)) return undefined
        const others = (await loadMangaProviders())?.filter((provider) => provider.id !== id) ?? []
        const replacement = getDefaultMangaProvider(store.get(serverStatusAtom) ?? {}, others)
        return replacement && replacement !== LOCAL_MANGA_PROVIDER ? replacement : undefined
    }

    async function uninstall(id: string): Promise<void> {
        // Do this before uninstalling, because afterwards the server may list only some of the other providers for a
        // moment.
        const replacement = await findReplacement(id).catch(() => undefined)
        await mutateAsync({ id })
        if (replacement) await replaceProviders((provider) => provider === id, replacement)
    }

    // Failed requests have already shown an error.
    return { isUninstalling: isPending, uninstall: (id: string) => void uninstall(id).catch(() => {}) }
}
