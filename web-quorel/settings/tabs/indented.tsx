import type { ReactNode } from "react"

/** Indents settings that matter only for a certain value of the setting above them. */
export function Indented({ children }: { children: ReactNode }) {
    return <div className="mt-4 space-y-4 border-l-2 pl-5">{children}</div>
}
