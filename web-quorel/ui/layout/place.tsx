import { type Atom, useAtomValue } from "jotai"
import { type ComponentProps, type ComponentType, type JSX, lazy, type ReactNode, Suspense } from "react"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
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

    const Occupant = lazy(async () => ({ default: await load() }))
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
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

/** Whether something is drawn there. What only leads to an empty place is better left out. */
export function isFilled<Props>(place: ComponentType<Props>): boolean {
    return place !== Nothing
}

/** The same for a dialog whose open state is an atom: its code loads when it is first opened. */
export function dialogPlace(openAtom: Atom<boolean>, load: () => Promise<ComponentType>): ComponentType {
    const Dialog = place(load)
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each place, where modules are evaluated
    return function DialogPlace() {
        return useHasBeen(useAtomValue(openAtom)) && <Dialog />
    }
}

function Nothing() {
    return null
}
