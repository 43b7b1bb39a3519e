import { useRouter } from "@tanstack/react-router"
import { useCallback, useSyncExternalStore } from "react"
import { useUpdateEffect } from "./use-update-effect"

/** Calls back when the user goes to another page. Outside the router there is none. */
export function useNextPage(onNextPage: () => void): void {
    const router = useRouter({ warn: false })
    const subscribe = useCallback(
        (onChange: () => void) => router?.subscribe("onResolved", onChange) ?? (() => {}),
        [router],
    )
    const path = useSyncExternalStore(subscribe, () => window.location.pathname)
    useUpdateEffect(onNextPage, [path])
}
