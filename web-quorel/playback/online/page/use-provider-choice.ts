import { useAtom } from "jotai"
import { useEffect, useState } from "react"
import { useListOnlinestreamProviderExtensions } from "@/core/api/extensions"
import { createLogger } from "@/core/browser/logger"
import { onlinestreamProviderAtom, onlinestreamServerAtom } from "@/core/state/onlinestream-preferences"
import { useStatePer } from "@/ui/foundation/use-state-per"

const log = createLogger("ONLINESTREAM")

/** Where the page looks for episodes: where the user wants it, unless something else has been found to work. */
export function useProviderChoice() {
    const providerRequest = useListOnlinestreamProviderExtensions()
    const { data: extensions } = providerRequest
    const [storedProvider, storeProvider] = useAtom(onlinestreamProviderAtom)
    const [storedServer, storeServer] = useAtom(onlinestreamServerAtom)
    // One that is missing stays stored: the server lists only some of its extensions while it loads them.
    const isMissing = !!extensions && !extensions.some(({ id }) => id === storedProvider)
    const firstProvider = extensions?.[0]?.id ?? null
    // Without one here, the page keeps to what is stored.
    const [provider = isMissing ? firstProvider : storedProvider, setProvider] = useState<string | null>()
    const [server, setServer] = useStatePer<string | null>(storedServer, storedServer ?? null)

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
        // For now; what the user wants stays stored.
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
