import { useAtom } from "jotai"
import { useEffect, useState } from "react"
import { useListOnlinestreamProviderExtensions } from "@/core/api/extensions"
import { createLogger } from "@/core/browser/logger"
import { onlinestreamProviderAtom, onlinestreamServerAtom } from "@/core/state/onlinestream-preferences"
import { useResettingState } from "@/ui/foundation/use-resetting-state"

const log = createLogger("ONLINESTREAM")

/**
 * Returns the provider and the server that the page uses: those that the user selected, unless the page has switched to
 * others, for example because the selected ones failed.
 */
export function useProviderChoice() {
    const providerRequest = useListOnlinestreamProviderExtensions()
    const { data: extensions } = providerRequest
    const [storedProvider, storeProvider] = useAtom(onlinestreamProviderAtom)
    const [storedServer, storeServer] = useAtom(onlinestreamServerAtom)
    // Don't replace a missing provider in the storage, because the server lists only some of its extensions while it
    // loads them.
    const isMissing = !!extensions && !extensions.some(({ id }) => id === storedProvider)
    const firstProvider = extensions?.[0]?.id ?? null
    // Until the page sets its own provider, it uses the stored one.
    const [provider = isMissing ? firstProvider : storedProvider, setProvider] = useState<string | null>()
    const [server, setServer] = useResettingState<string | null>(storedServer, storedServer ?? null)

    useEffect(() => {
        if (extensions) log.info("extensions", extensions)
    }, [extensions])

    useEffect(() => {
        if (!storedProvider) storeProvider(firstProvider)
    }, [storedProvider, firstProvider, storeProvider])

    return {
        providerRequest,
        extensions,
        provider,
        server,
        // These change only the current page, not the stored selection.
        setProvider,
        setServer,
        chooseProvider: (id: string) => {
            storeProvider(id)
            setProvider(id)
        },
        chooseServer: (name: string) => {
            storeServer(name)
            setServer(name)
        },
    }
}
