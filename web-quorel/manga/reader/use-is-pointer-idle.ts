import { useEffect, useState } from "react"

const REST = 1000

/** Returns whether the mouse hasn't moved for a moment. Always false while a button is held down. */
export function useIsPointerIdle(): boolean {
    const [isResting, setResting] = useState(false)

    useEffect(() => {
        const listening = new AbortController()
        let timer: ReturnType<typeof setTimeout> | undefined

        function rest(): void {
            timer = setTimeout(() => setResting(true), REST)
        }

        function handlePointer({ buttons }: PointerEvent): void {
            clearTimeout(timer)
            setResting(false)
            if (buttons === 0) rest()
        }

        rest()
        for (const type of ["pointermove", "pointerdown", "pointerup"] as const) {
            window.addEventListener(type, handlePointer, { signal: listening.signal })
        }
        return () => {
            clearTimeout(timer)
            listening.abort()
        }
    }, [])

    return isResting
}
