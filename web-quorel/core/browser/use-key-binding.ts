import { useEffect, useEffectEvent } from "react"
import { bindKey, type KeyBindingOptions, type KeyHandler } from "./key-bindings"

/** `bindKey` for as long as the component is mounted. Without a combination nothing is bound. */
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
