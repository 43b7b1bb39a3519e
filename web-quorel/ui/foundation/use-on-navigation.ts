import { useRouter } from "@tanstack/react-router"
import { useCallback, useSyncExternalStore } from "react"
import { useUpdateEffect } from "./use-update-effect"

/** Calls the callback when the user navigates to another path. Doesn't listen for navigation outside the router. */
export function useOnNavigation(onNextPage: () => void): void {
    const router = useRouter({ warn: false })
    const subscribe = useCallback(
        (onChange: () => void) => router?.subscribe("onResolved", onChange) ?? (() => {}),
        [router],
    )
    const path = useSyncExternalStore(subscribe, () => window.location.pathname)
    useUpdateEffect(onNextPage, [path])
}
