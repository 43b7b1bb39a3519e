import { type ReactNode, useDeferredValue } from "react"

/** Renders its children after the rest of a long tab, because they aren't visible until the user scrolls. */
export function DeferredContent({ children }: { children: ReactNode }) {
    return useDeferredValue(true, false) && children
}
