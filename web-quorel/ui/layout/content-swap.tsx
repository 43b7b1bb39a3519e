import { createContext, Fragment, type ReactNode, type RefObject, useEffect, useRef, useState } from "react"

/** Starts a page wrapper's exit animation. Returns undefined if there is none. */
export type Leave = () => Animation | undefined

export interface ContentSwapContextValue {
    /** Functions that start the exit animations of the page wrappers in the current content. */
    leavers: Set<Leave>
    /** Whether the content has ever changed. Until then, page wrappers skip their entrance animation. */
    hasSwapped: RefObject<boolean>
}

export const ContentSwapContext = createContext<ContentSwapContextValue | null>(null)

export interface ContentSwapProps<Content> {
    current: Content
    children: (shown: Content) => ReactNode
}

/**
 * Shows the content for `current`. When `current` changes, the old content's page wrappers finish their exit animations
 * before the new content appears.
 */
export function ContentSwap<Content extends string | number | boolean>({
    current,
    children,
}: ContentSwapProps<Content>) {
    const [shown, setShown] = useState<Content>(current)
    const hasSwapped = useRef(false)
    const [swap] = useState(() => ({ leavers: new Set<Leave>(), hasSwapped }))

    useEffect(() => {
        if (current === shown) return
        let isCalledOff = false
        const exits = Array.from(swap.leavers, (leave) => leave())
        Promise.allSettled(exits.map((exit) => exit?.finished)).then(() => {
            if (isCalledOff) return
            swap.hasSwapped.current = true
            setShown(current)
        })
        return () => {
            isCalledOff = true
            for (const exit of exits) exit?.cancel()
        }
    }, [current, shown, swap])

    return (
        <ContentSwapContext value={swap}>
            <Fragment key={String(shown)}>{children(shown)}</Fragment>
        </ContentSwapContext>
    )
}
