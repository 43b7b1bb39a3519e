import type { ReactNode } from "react"

interface ColumnTemplateProps<Context> {
    template: ReactNode | ((context: Context) => ReactNode)
    context: Context
}

/**
 * A column's title or cell. The template is called, not mounted: one that its screen writes anew in every render would
 * lose what its cells hold.
 */
export function ColumnTemplate<Context>({ template, context }: ColumnTemplateProps<Context>) {
    return typeof template === "function" ? template(context) : template
}
