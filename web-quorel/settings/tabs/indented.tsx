import type { ReactNode } from "react"

/** Settings that only matter with a certain value of the setting above. */
export function Indented({ children }: { children: ReactNode }) {
    return <div className="mt-4 space-y-4 border-l-2 pl-5">{children}</div>
}
