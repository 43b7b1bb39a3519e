import { type Atom, type PrimitiveAtom, useAtom, useAtomValue } from "jotai"
import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useState } from "react"
import { toast } from "@/core/browser/toast"
import { ClientErrorFallback } from "@/ui/feedback/client-error-fallback"
import { ErrorBoundary, type ErrorFallbackProps } from "@/ui/feedback/error-boundary"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { useNextPage } from "@/ui/foundation/use-next-page"

const FAILURE = "This could not be loaded. Please try again."

type Load<Props> = () => Promise<ComponentType<Props>>

/**
 * A spot where another feature's component is mounted. Its code loads when it is first drawn, and when it breaks, only
 * it goes away, until the next page. Without a loader nothing is drawn.
 */
export function place<Props extends object = object>(load?: Load<Props>, fallback?: ReactNode): ComponentType<Props> {
    return load ? suspendedPlace(load, Gone, fallback) : Nothing
}

/** Whether something is drawn there. What only leads to an empty place is better left out. */
export function isFilled<Props>(place: ComponentType<Props>): boolean {
    return place !== Nothing
}

/** A place that is all there is to see: it says that it loads or has broken, and its "Retry" loads the code again. */
export function screenPlace<Props extends object = object>(load: Load<Props>): ComponentType<Props> {
    return suspendedPlace(load, ClientErrorFallback, <LoadingScreen />)
}

/**
 * A place for what has to be there as soon as its code is. Not through suspense, which would keep it back for 300 ms
 * after the fallback.
 */
export function promptPlace<Props extends object = object>(
    load: Load<Props>,
    fallback?: ReactNode,
): ComponentType<Props> {
    const Occupant = promptOccupant(load, fallback)
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function PromptPlace(props: Props) {
        return (
            <ErrorBoundary fallback={Gone}>
                <Occupant {...props} />
            </ErrorBoundary>
        )
    }
}

/** A place for what is due from some time on: its code loads when the atom first says so. */
export function duePlace<Props extends object = object>(
    dueAtom: Atom<unknown>,
    load: Load<Props>,
): ComponentType<Props> {
    const Occupant = promptOccupant(load)
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function DuePlace(props: Props) {
        const due = useAtomValue(dueAtom)
        return (
            useHasBeen(!!due) && (
                <ErrorBoundary fallback={Gone} resetKey={due}>
                    <Occupant {...props} />
                </ErrorBoundary>
            )
        )
    }
}

/**
 * A place for a dialog, or the like, which is open while an atom holds another value than its first. Its code loads when
 * it is first opened. When it breaks, it says so and closes, and is tried again when it is next opened.
 */
export function dialogPlace<Props extends object = object>(
    openAtom: Atom<unknown> & { init: unknown },
    load: Load<Props>,
    fallback?: ReactNode,
): ComponentType<Props> {
    const Dialog = promptOccupant(load, fallback)
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function DialogPlace(props: Props) {
        const [subject, setSubject] = useAtom(openAtom as typeof openAtom & PrimitiveAtom<unknown>)
        const [isMounted, setMounted] = useState(false)
        if (subject !== openAtom.init && !isMounted) setMounted(true)

        function giveUp(): void {
            toast.error(FAILURE, { id: FAILURE })
            setSubject(openAtom.init)
            setMounted(false)
        }

        return (
            isMounted && (
                <ErrorBoundary fallback={Nothing} onError={giveUp}>
                    <Dialog {...props} />
                </ErrorBoundary>
            )
        )
    }
}

function suspendedPlace<Props extends object>(
    load: Load<Props>,
    errorFallback: ComponentType<ErrorFallbackProps>,
    fallback: ReactNode,
): ComponentType<Props> {
    const loadOnce = createLoader(load)

    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function SuspendedPlace(props: Props) {
        const [{ Occupant }, setAttempt] = useState(loadOnce)
        return (
            <ErrorBoundary fallback={errorFallback} onReset={() => setAttempt(loadOnce)}>
                <Suspense fallback={fallback}>
                    <Occupant {...props} />
                </Suspense>
            </ErrorBoundary>
        )
    }
}

function promptOccupant<Props extends object>(load: Load<Props>, fallback?: ReactNode): ComponentType<Props> {
    const loadOnce = createLoader(load)
    let loaded: ComponentType<Props> | undefined

    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function PromptOccupant(props: Props) {
        const [Loaded, setLoaded] = useState(() => loaded)

        useEffect(() => {
            if (loaded) return
            loadOnce().code.then(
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

        return Loaded ? (
            <Suspense>
                <Loaded {...props} />
            </Suspense>
        ) : (
            fallback
        )
    }
}

interface Attempt<Props> {
    code: Promise<ComponentType<Props>>
    /** Suspends until the code is there. */
    Occupant: ComponentType<Props>
}

/** Loads the code once, unless that fails: then the next attempt loads it again. */
function createLoader<Props>(load: Load<Props>): () => Attempt<Props> {
    let attempt: Attempt<Props> | undefined

    function begin(): Attempt<Props> {
        const code = load()
        code.catch(() => {
            attempt = undefined
        })
        return { code, Occupant: lazy(async () => ({ default: await code })) }
    }

    return () => {
        attempt ??= begin()
        return attempt
    }
}

/** Stands in for what has broken. */
function Gone({ resetErrorBoundary }: ErrorFallbackProps) {
    useNextPage(resetErrorBoundary)
    return null
}

function Nothing() {
    return null
}
