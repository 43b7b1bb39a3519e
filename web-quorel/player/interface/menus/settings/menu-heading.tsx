import type { ReactNode } from "react"

export function MenuHeading({ children }: { children: ReactNode }) {
    return <p className="px-2 pt-3 pb-1 font-semibold text-white/70 text-xs">{children}</p>
}

export function MenuNote({ children }: { children: ReactNode }) {
    return <p className="px-2 pb-2 text-white/60 text-xs">{children}</p>
}
