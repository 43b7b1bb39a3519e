import type { ReactNode } from "react"
import type { StatsRow } from "./describe-playback"

/** A panel over the video that ignores the pointer. */
export function StatsPanel({ children }: { children: ReactNode }) {
    return (
        <div
            data-vc-element="stats-for-nerds"
            className="pointer-events-none absolute top-28 left-5 z-20 w-96 max-w-[calc(100%-2.5rem)] select-none space-y-2 rounded-xl bg-black/75 p-3 font-mono text-2xs text-white/80"
        >
            <h3 className="font-semibold text-white text-xs">Stats for Nerds</h3>
            {children}
        </div>
    )
}

export function StatsRows({ rows }: { rows: StatsRow[] }) {
    return (
        <dl className="space-y-1">
            {rows.map(([label, value]) => (
                <div key={label} className="flex gap-2">
                    <dt className="shrink-0 text-white/60">{label}:</dt>
                    <dd className="wrap-anywhere line-clamp-3 tabular-nums">{value}</dd>
                </div>
            ))}
        </dl>
    )
}
