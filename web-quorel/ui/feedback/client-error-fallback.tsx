import { useRouter } from "@tanstack/react-router"
import { queryClient } from "@/core/state/query-client"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useOnNavigation } from "@/ui/foundation/use-on-navigation"

export type ClientErrorFallbackProps = {
    error: unknown
    /** Passed by an `ErrorBoundary`. As the router's `errorComponent`, this component receives `reset` instead. */
    resetErrorBoundary?: () => void
    reset?: () => void
}

/** Shows an error in place of a page, until the user retries or navigates to another page. */
export function ClientErrorFallback({ error, resetErrorBoundary, reset }: ClientErrorFallbackProps) {
    const router = useRouter({ warn: false })

    function dismiss() {
        resetErrorBoundary?.()
        reset?.()
    }

    useOnNavigation(dismiss)

    function retry() {
        dismiss()
        // Dismiss the error again afterwards, because the router may first have to reload the page's code.
        void router?.invalidate().then(dismiss)
        void queryClient.invalidateQueries()
    }

    return (
        <LuffyError isPage title="Client side error" reset={retry}>
            <p className="text-muted-highlight">{getMessage(error) || "An unexpected error occurred."}</p>
        </LuffyError>
    )
}

function getMessage(error: unknown): string | undefined {
    return error instanceof Error ? error.message : undefined
}
