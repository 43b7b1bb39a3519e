import type { ReactNode } from "react"

export function LabelledList({ label, help, children }: { label: string; help: string; children: ReactNode }) {
    return (
        <fieldset className="min-w-0 space-y-3">
            <legend className="mb-0.5 font-semibold text-sm">{label}</legend>
            <p className="text-muted text-sm">{help}</p>
            {children}
        </fieldset>
    )
}
