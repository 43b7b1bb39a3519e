import type { ReactNode } from "react"

/** Settings that only matter while the setting above is on. */
export function Indented({ children }: { children: ReactNode }) {
    return <div className="mt-4 space-y-4 border-l-2 pl-5">{children}</div>
}
