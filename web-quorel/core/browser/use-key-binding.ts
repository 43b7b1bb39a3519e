import { useEffect, useEffectEvent } from "react"
import { bindKey, type KeyBindingOptions, type KeyHandler } from "./key-bindings"

/** Binds a key combination while the component is mounted. Does nothing without a combination. */
export function useKeyBinding(
    combination: string | null | undefined,
    handler: KeyHandler,
    { whileHeld }: KeyBindingOptions = {},
): void {
    const onPress = useEffectEvent(handler)

    useEffect(() => {
        if (combination) return bindKey(combination, (event) => onPress(event), { whileHeld })
    }, [combination, whileHeld])
}
