import { QueryClientProvider } from "@tanstack/react-query"
import { Provider as StoreProvider } from "jotai"
import type { ReactNode } from "react"
import { slotWhen } from "@/ui/layout/place"
import { toastDeliveriesAtom } from "../browser/toast"
import { setupEntryPrefetcher } from "../navigation/entry-prefetcher"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import { serverStatusAtom } from "../state/server-status"
import { WebsocketProvider } from "../views/websocket-provider"
import { ColorSettingsApplier } from "./color-settings-applier"
import { CustomCSSInjector } from "./custom-css-injector"

const ToastHost = slotWhen(toastDeliveriesAtom, () => import("./toast-host").then((module) => module.ToastHost))

setupEntryPrefetcher(queryClient, () => !appStore.get(serverStatusAtom)?.user?.isSimulated)

/**
 * Provides the store, the query cache and the socket to the pages. The error view's "Retry" button remounts this
 * component, but the store and the query cache persist.
 */
export function ClientProviders({ children }: { children: ReactNode }) {
    return (
        <StoreProvider store={appStore}>
            <QueryClientProvider client={queryClient}>
                <WebsocketProvider>
                    {children}
                    <ColorSettingsApplier />
                    <ToastHost />
                </WebsocketProvider>
                <CustomCSSInjector />
            </QueryClientProvider>
        </StoreProvider>
    )
}
