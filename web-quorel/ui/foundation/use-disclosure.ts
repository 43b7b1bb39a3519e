import { useCallback, useMemo, useState } from "react"

interface ChangeCallbacks {
    onOpen?: () => void
    onClose?: () => void
}

/** Returns a flag and functions that change it. `on`, `off` and `toggle` call the callbacks, `set` doesn't. */
export function useBoolean(initial = false, callbacks?: ChangeCallbacks) {
    const [active, set] = useState(initial)

    const on = useCallback(() => {
        if (active) return
        set(true)
        callbacks?.onOpen?.()
    }, [active, callbacks])

    const off = useCallback(() => {
        if (!active) return
        set(false)
        callbacks?.onClose?.()
    }, [active, callbacks])

    const toggle = active ? off : on

    return useMemo(() => ({ active, on, off, toggle, set }), [active, on, off, toggle])
}

/** Like `useBoolean`, with names for something that opens and closes. */
export function useDisclosure(initial = false, callbacks?: ChangeCallbacks) {
    const { active, on, off, toggle } = useBoolean(initial, callbacks)
    return useMemo(() => ({ isOpen: active, open: on, close: off, toggle }), [active, on, off, toggle])
}
