import type { ReactNode } from "react"

/** A switch's label after a small picture of what the switch does. */
export function PicturedLabel({ picture, children }: { picture: ReactNode; children: ReactNode }) {
    return (
        <span className="flex items-center gap-3">
            {picture}
            {children}
        </span>
    )
}
