import { useRouter } from "@tanstack/react-router"
import { useCallback, useSyncExternalStore } from "react"
import { queryClient } from "@/core/state/query-client"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

export type ClientErrorFallbackProps = {
    error: unknown
    /** An error boundary gives the one, the router the other. */
    resetErrorBoundary?: () => void
    reset?: () => void
}

/** The error view of a page. It goes away by itself when the user navigates elsewhere. */
export function ClientErrorFallback({ error, resetErrorBoundary, reset }: ClientErrorFallbackProps) {
    const router = useMaybeRouter()
    const path = usePagePath(router)

    function dismiss() {
        resetErrorBoundary?.()
        reset?.()
    }

    useUpdateEffect(dismiss, [path])

    function retry() {
        dismiss()
        void router?.invalidate()
        void queryClient.invalidateQueries()
    }

    return (
        <LuffyError title="Client side error" reset={retry}>
            <p className="text-muted-highlight">{getMessage(error) || "An unexpected error occurred."}</p>
        </LuffyError>
    )
}

type Router = ReturnType<typeof useRouter>

/** An error view can also stand outside the router. */
function useMaybeRouter(): Router | undefined {
    return useRouter({ warn: false })
}

function usePagePath(router: Router | undefined): string {
    const subscribe = useCallback(
        (onChange: () => void) => router?.subscribe("onResolved", onChange) ?? (() => {}),
        [router],
    )
    return useSyncExternalStore(subscribe, () => window.location.pathname)
}

function getMessage(error: unknown): string | undefined {
    return error instanceof Error ? error.message : undefined
}
