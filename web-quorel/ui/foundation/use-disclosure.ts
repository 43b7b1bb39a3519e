import { useCallback, useMemo, useState } from "react"

interface ChangeCallbacks {
    onOpen?: () => void
    onClose?: () => void
}

/** A flag whose `on` and `off` tell of each change. `set` tells nobody. */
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

/** The same for what opens and closes. */
export function useDisclosure(initial = false, callbacks?: ChangeCallbacks) {
    const { active, on, off, toggle } = useBoolean(initial, callbacks)
    return useMemo(() => ({ isOpen: active, open: on, close: off, toggle }), [active, on, off, toggle])
}
