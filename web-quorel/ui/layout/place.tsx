import { type Atom, type PrimitiveAtom, useAtom, useAtomValue } from "jotai"
import { type ComponentType, lazy, type ReactNode, Suspense, useEffect, useState } from "react"
import { toast } from "@/core/browser/toast"
import { ClientErrorFallback } from "@/ui/feedback/client-error-fallback"
import { ErrorBoundary, type ErrorFallbackProps } from "@/ui/feedback/error-boundary"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { useOnNavigation } from "@/ui/foundation/use-on-navigation"

const FAILURE = "This could not be loaded. Please try again."

type Load<Props> = () => Promise<ComponentType<Props>>

/**
 * Returns a component that loads another component's code on the first render, and then renders that component. If
 * loading or rendering fails, it renders nothing until the user navigates to another page. Without a loader, it always
 * renders nothing.
 */
export function place<Props extends object = object>(load?: Load<Props>, fallback?: ReactNode): ComponentType<Props> {
    return load ? suspendedPlace(load, Gone, fallback) : Nothing
}

/**
 * False if the component was created by `place` without a loader. It then renders nothing, so don't offer buttons or
 * links that only open it.
 */
export function hasLoader<Props>(place: ComponentType<Props>): boolean {
    return place !== Nothing
}

/**
 * Like `place`, for a whole screen: shows a loading screen until the code has loaded, and an error with a "Retry"
 * button if loading or rendering fails.
 */
export function screenSlot<Props extends object = object>(load: Load<Props>): ComponentType<Props> {
    return suspendedPlace(load, ClientErrorFallback, <LoadingScreen />)
}

/**
 * Like `place`, but shows the component as soon as its code has loaded. Suspense would show the fallback for at least
 * 300 ms.
 */
export function immediateSlot<Props extends object = object>(
    load: Load<Props>,
    fallback?: ReactNode,
): ComponentType<Props> {
    const Occupant = promptOccupant(load, fallback)
    // biome-ignore lint/correctness/noComponentHookFactories: called once per place, when its module is evaluated
    return function PromptPlace(props: Props) {
        return (
            <ErrorBoundary fallback={Gone}>
                <Occupant {...props} />
            </ErrorBoundary>
        )
    }
}

/** Like `place`, but loads the code once the atom's value is truthy. The component then stays mounted. */
export function slotWhen<Props extends object = object>(
    dueAtom: Atom<unknown>,
    load: Load<Props>,
): ComponentType<Props> {
    const Occupant = promptOccupant(load)
    // biome-ignore lint/correctness/noComponentHookFactories: called once per place, when its module is evaluated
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
 * Like `place`, for a dialog or panel that is open while the atom's value differs from its initial value. The code
 * loads when the dialog first opens. After an error, a toast appears, the dialog closes, and the next opening tries
 * again.
 */
export function dialogSlot<Props extends object = object>(
    openAtom: Atom<unknown> & { init: unknown },
    load: Load<Props>,
    fallback?: ReactNode,
): ComponentType<Props> {
    const Dialog = promptOccupant(load, fallback)
    // biome-ignore lint/correctness/noComponentHookFactories: called once per place, when its module is evaluated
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

    // biome-ignore lint/correctness/noComponentHookFactories: called once per place, when its module is evaluated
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

    // biome-ignore lint/correctness/noComponentHookFactories: called once per place, when its module is evaluated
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
    /** The component, which suspends until its code has loaded. */
    Occupant: ComponentType<Props>
}

/**
 * Returns a function that loads the code on its first call and reuses it afterwards. If loading fails, the next call
 * tries again.
 */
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

/**
 * An error fallback that renders nothing. When the user navigates to another page, it renders the failed component
 * again.
 */
function Gone({ resetErrorBoundary }: ErrorFallbackProps) {
    useOnNavigation(resetErrorBoundary)
    return null
}

function Nothing() {
    return null
}
