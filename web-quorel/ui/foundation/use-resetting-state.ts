import { useState } from "react"

/** Like `useState`, but resets the state to `initial` whenever `subject` changes. */
export function useResettingState<Value>(subject: unknown, initial: Value) {
    const [state, setState] = useState({ subject, value: initial })
    const current = Object.is(state.subject, subject) ? state : { subject, value: initial }
    if (current !== state) setState(current)
    return [current.value, (value: Value) => setState({ subject, value })] as const
}
