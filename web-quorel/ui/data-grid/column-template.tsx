import type { ReactNode } from "react"

interface ColumnTemplateProps<Context> {
    template: ReactNode | ((context: Context) => ReactNode)
    context: Context
}

/**
 * Renders a column's title or cell. Function templates are called instead of mounted as components: a template that is
 * redefined on every render would otherwise remount its cells, which would lose their state.
 */
export function ColumnTemplate<Context>({ template, context }: ColumnTemplateProps<Context>) {
    return typeof template === "function" ? template(context) : template
}
