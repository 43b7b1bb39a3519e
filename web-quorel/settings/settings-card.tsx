/*
 * Draws a section with an optional heading and a card that puts every child in its own padded row.
 * Elements that belong in the same row must therefore be wrapped in one element by the caller.
 */
import { Children, type ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"
import { Card } from "@/ui/layout/card"

export interface SettingsCardProps {
    title?: string
    description?: string
    /** Each child gets its own row. */
    children?: ReactNode
    className?: string
}

export function SettingsCard({ title, description, children, className }: SettingsCardProps) {
    // `Children.toArray` drops null, undefined and booleans, so a child like `{isOn && <Field />}`
    // leaves no empty row when it's off. A component that renders null still gets a row, because
    // the element itself exists.
    return (
        <section className="space-y-3">
            {(title || description) && (
                <header className="space-y-0.5">
                    {title && <h3 className="font-semibold text-lg leading-6">{title}</h3>}
                    {description && <p className="text-muted text-sm">{description}</p>}
                </header>
            )}
            <Card className={cn("divide-y overflow-hidden", className)}>
                {Children.map(Children.toArray(children), (child) => (
                    <div className="px-5 py-4 transition-colors hover:bg-subtle">{child}</div>
                ))}
            </Card>
        </section>
    )
}
