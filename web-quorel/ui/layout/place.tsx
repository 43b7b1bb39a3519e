import { type ComponentProps, type ComponentType, type JSX, lazy, type ReactNode, Suspense } from "react"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"

/**
 * A spot where another feature's component is mounted. Its code loads when it is first drawn, and when it breaks, only
 * it goes away. Without a loader nothing is drawn.
 */
export function place<Props extends object = object>(
    load?: () => Promise<ComponentType<Props>>,
    fallback?: ReactNode,
): ComponentType<Props> {
    if (!load) return Nothing

    const Occupant = lazy(async () => ({ default: await load() }))
    return function Place(props: Props) {
        return (
            <ErrorBoundary fallback={Nothing}>
                <Suspense fallback={fallback}>
                    <Occupant {...(props as ComponentProps<typeof Occupant> & JSX.IntrinsicAttributes)} />
                </Suspense>
            </ErrorBoundary>
        )
    }
}

function Nothing() {
    return null
}
