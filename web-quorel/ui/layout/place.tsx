import { type Atom, useAtomValue } from "jotai"
import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useState } from "react"
import { ClientErrorFallback } from "@/ui/feedback/client-error-fallback"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { useHasBeen } from "@/ui/foundation/use-has-been"

/**
 * A spot where another feature's component is mounted. Its code loads when it is first drawn, and when it breaks, only
 * it goes away. Without a loader nothing is drawn.
 */
export function place<Props extends object = object>(
    load?: () => Promise<ComponentType<Props>>,
    fallback?: ReactNode,
): ComponentType<Props> {
    if (!load) return Nothing

    const Occupant = lazyOccupant(load)
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function Place(props: Props) {
        return (
            <ErrorBoundary fallback={Nothing}>
                <Suspense fallback={fallback}>
                    <Occupant {...props} />
                </Suspense>
            </ErrorBoundary>
        )
    }
}

/** Whether something is drawn there. What only leads to an empty place is better left out. */
export function isFilled<Props>(place: ComponentType<Props>): boolean {
    return place !== Nothing
}

/** A place that is all there is to see: it says that it loads or has broken, and its "Retry" loads the code again. */
export function screenPlace<Props extends object = object>(
    load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function ScreenPlace(props: Props) {
        const [Occupant, setOccupant] = useState(() => lazyOccupant(load))
        return (
            <ErrorBoundary fallback={ClientErrorFallback} onReset={() => setOccupant(lazyOccupant(load))}>
                <Suspense fallback={<LoadingScreen />}>
                    <Occupant {...props} />
                </Suspense>
            </ErrorBoundary>
        )
    }
}

/**
 * A place for what has to be there as soon as its code is. Not through suspense, which would keep it back for 300 ms
 * after the fallback.
 */
export function promptPlace<Props extends object = object>(
    load: () => Promise<ComponentType<Props>>,
    fallback?: ReactNode,
): ComponentType<Props> {
    let loaded: ComponentType<Props> | undefined

    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    function Occupant(props: Props) {
        const [Loaded, setLoaded] = useState(() => loaded)

        useEffect(() => {
            if (loaded) return
            load().then(
                (component) => {
                    loaded = component
                    setLoaded(() => component)
                },
                (error: unknown) =>
                    setLoaded(() => {
                        throw error
                    }),
            )
        }, [])

        return Loaded ? <Loaded {...props} /> : fallback
    }

    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function PromptPlace(props: Props) {
        return (
            <ErrorBoundary fallback={Nothing}>
                <Suspense>
                    <Occupant {...props} />
                </Suspense>
            </ErrorBoundary>
        )
    }
}

/** A place for a dialog, or the like, whose open state is an atom: its code loads when it is first opened. */
export function dialogPlace<Props extends object = object>(
    openAtom: Atom<boolean>,
    load: () => Promise<ComponentType<Props>>,
    fallback?: ReactNode,
): ComponentType<Props> {
    const Dialog = promptPlace(load, fallback)

    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function DialogPlace(props: Props) {
        return useHasBeen(useAtomValue(openAtom)) && <Dialog {...props} />
    }
}

function lazyOccupant<Props>(load: () => Promise<ComponentType<Props>>): ComponentType<Props> {
    return lazy(async () => ({ default: await load() }))
}

function Nothing() {
    return null
}
