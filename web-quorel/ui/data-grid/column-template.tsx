import type { ReactNode } from "react"

interface ColumnTemplateProps<Context> {
    template: ReactNode | ((context: Context) => ReactNode)
    context: Context
}

/**
 * Renders a column's title or cell. A function template is called instead of used as a component. Otherwise, a template
 * that is defined inline would be a new component on each render, and the cells would lose their state.
 */
export function ColumnTemplate<Context>({ template, context }: ColumnTemplateProps<Context>) {
    return typeof template === "function" ? template(context) : template
}
