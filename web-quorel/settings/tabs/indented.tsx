import type { ReactNode } from "react"

/** Settings that matter only while the one above is on. */
export function Indented({ children }: { children: ReactNode }) {
    return <div className="mt-4 space-y-4 border-l-2 pl-5">{children}</div>
}
