import { type ReactNode, useDeferredValue } from "react"

/** Renders its children after the rest of the page. Use it for the lower part of a long tab. */
export function DeferredContent({ children }: { children: ReactNode }) {
    return useDeferredValue(true, false) && children
}
