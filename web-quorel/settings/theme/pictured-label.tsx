import type { ReactNode } from "react"

/** A switch's label, with a small preview of the switch's effect. */
export function PicturedLabel({ picture, children }: { picture: ReactNode; children: ReactNode }) {
    return (
        <span className="flex items-center gap-3">
            {picture}
            {children}
        </span>
    )
}
