import { Component, type ComponentType, type ReactNode } from "react"

export type ErrorFallbackProps = { error: unknown; resetErrorBoundary: () => void }

type ErrorBoundaryProps = {
    fallback: ComponentType<ErrorFallbackProps>
    onError?: () => void
    onReset?: () => void
    /** When this value changes after an error, the children are rendered again. */
    resetKey?: unknown
    children?: ReactNode
}

/** Shows `fallback` in place of children that failed to render, until the boundary is reset. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { failure?: { error: unknown } }> {
    state: { failure?: { error: unknown } } = {}

    static getDerivedStateFromError(error: unknown) {
        return { failure: { error } }
    }

    componentDidCatch() {
        this.props.onError?.()
    }

    componentDidUpdate({ resetKey }: ErrorBoundaryProps) {
        if (this.state.failure && !Object.is(resetKey, this.props.resetKey)) this.resetErrorBoundary()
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
