import { Component, type ComponentType, type ReactNode } from "react"

export type ErrorFallbackProps = { error: unknown; resetErrorBoundary: () => void }

type ErrorBoundaryProps = {
    fallback: ComponentType<ErrorFallbackProps>
    onReset?: () => void
    children?: ReactNode
}

/** Shows `fallback` in place of children that failed to render, until it is reset. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { failure?: { error: unknown } }> {
    state: { failure?: { error: unknown } } = {}

    static getDerivedStateFromError(error: unknown) {
        return { failure: { error } }
    }

    resetErrorBoundary = () => {
        this.props.onReset?.()
        this.setState({ failure: undefined })
    }

    render() {
        const { fallback: Fallback, children } = this.props
        const { failure } = this.state
        if (!failure) return children
        return <Fallback error={failure.error} resetErrorBoundary={this.resetErrorBoundary} />
    }
}
