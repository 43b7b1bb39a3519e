import { useRouter } from "@tanstack/react-router"
import { queryClient } from "@/core/state/query-client"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useNextPage } from "@/ui/foundation/use-next-page"

export type ClientErrorFallbackProps = {
    error: unknown
    /** An error boundary gives the one, the router the other. */
    resetErrorBoundary?: () => void
    reset?: () => void
}

/** The error view of a page. It goes away by itself when the user navigates elsewhere. */
export function ClientErrorFallback({ error, resetErrorBoundary, reset }: ClientErrorFallbackProps) {
    const router = useRouter({ warn: false })

    function dismiss() {
        resetErrorBoundary?.()
        reset?.()
    }

    useNextPage(dismiss)

    function retry() {
        dismiss()
        void router?.invalidate()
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
