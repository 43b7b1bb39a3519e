import { createContext, Fragment, type ReactNode, type RefObject, useEffect, useRef, useState } from "react"

/** Starts a block's way out. */
export type Leave = () => Animation | undefined

export interface ContentSwapContextValue {
    /** The blocks that have a way out. */
    leavers: Set<Leave>
    /** The first content is there at once; only what takes another's place arrives. */
    hasSwapped: RefObject<boolean>
}

export const ContentSwapContext = createContext<ContentSwapContextValue | null>(null)

export interface ContentSwapProps<Content> {
    current: Content
    children: (shown: Content) => ReactNode
}

/** Shows one content at a time: the page wrappers of the old one leave before the new one comes in. */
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
