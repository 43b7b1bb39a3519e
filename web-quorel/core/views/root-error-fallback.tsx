import { Button } from "@/ui/feedback/button"
import type { ErrorFallbackProps } from "@/ui/feedback/error-boundary"
import { LuffyError } from "@/ui/feedback/luffy-error"

/** Replaces the whole client after an error, so this component can't use any provider. */
export function RootErrorFallback({ error, resetErrorBoundary }: Partial<ErrorFallbackProps>) {
    const message = error instanceof Error ? error.message : undefined
    return (
        <main className="fixed inset-0 flex items-center justify-center overflow-y-auto bg-[#0c0c0c] p-gutter">
            <div className="flex w-full max-w-xl flex-col items-center gap-5">
                <LuffyError isPage title="Client error" className="mt-0">
                    <p className="text-muted-highlight">Tovarin encountered an unexpected error. Please try again.</p>
                </LuffyError>
                {message && (
                    <pre className="max-h-48 w-full overflow-auto rounded-xl border bg-paper p-4 text-xs whitespace-pre-wrap text-muted-highlight">
                        {message}
                    </pre>
                )}
                <div className="flex gap-2">
                    <Button rounded intent="white" onClick={resetErrorBoundary}>
                        Retry
                    </Button>
                    <Button rounded intent="gray-subtle" onClick={() => window.location.reload()}>
                        Reload
                    </Button>
                </div>
            </div>
        </main>
    )
}
