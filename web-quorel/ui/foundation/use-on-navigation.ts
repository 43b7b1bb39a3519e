import { useRouter } from "@tanstack/react-router"
import { useCallback, useSyncExternalStore } from "react"
import { useUpdateEffect } from "./use-update-effect"

/**
 * Calls the callback after navigation to another path. Outside a `RouterProvider`, it doesn't listen for navigation.
 */
export function useOnNavigation(onNextPage: () => void): void {
    const router = useRouter({ warn: false })
    const subscribe = useCallback(
        (onChange: () => void) => router?.subscribe("onResolved", onChange) ?? (() => {}),
        [router],
    )
    const path = useSyncExternalStore(subscribe, () => window.location.pathname)
    useUpdateEffect(onNextPage, [path])
}
