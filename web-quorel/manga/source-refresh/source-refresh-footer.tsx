/*
 * Aligns a row of buttons to the end, wrapping if needed.
 */
import type { ReactNode } from "react"

export function SourceRefreshFooter({ children }: { children: ReactNode }) {
    return <div className="mt-2 flex flex-wrap justify-end gap-2">{children}</div>
}
