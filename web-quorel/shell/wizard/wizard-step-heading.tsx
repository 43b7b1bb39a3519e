import type { ReactNode } from "react"

export function WizardStepHeading({ title, children }: { title: ReactNode; children: ReactNode }) {
    return (
        <header className="space-y-1.5">
            <h2 className="font-semibold text-2xl">{title}</h2>
            <p className="text-pretty text-muted-highlight text-sm">{children}</p>
        </header>
    )
}
