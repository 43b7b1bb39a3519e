/*
 * Renders a sequence of labeled values with an arrow before each one except the first, so three
 * steps get two arrows.
 */
import { ChevronRight } from "lucide-react"
import { Fragment } from "react"

/**
 * The label also serves as the React key, so it must be unique within a chain.
 */
interface Step {
    label: string
    detail: string | number
}

/** Shows labeled values in a row, separated by arrows. */
export function StepChain({ steps }: { steps: Step[] }) {
    return (
        <div className="flex flex-wrap items-center gap-2">
            {steps.map(({ label, detail }, index) => (
                <Fragment key={label}>
                    {index > 0 && <ChevronRight aria-hidden="true" className="size-4 text-muted" />}
                    <p className="rounded-lg border bg-paper px-3 py-2">
                        <span className="block text-muted text-xs">{label}</span>
                        <span className="font-semibold text-sm tabular-nums">{detail}</span>
                    </p>
                </Fragment>
            ))}
        </div>
    )
}
