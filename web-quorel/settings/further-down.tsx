import { type ReactNode, useDeferredValue } from "react"

/** Around what a long tab has out of sight: it is drawn right after the rest, which is there at once. */
export function FurtherDown({ children }: { children: ReactNode }) {
    return useDeferredValue(true, false) && children
}
