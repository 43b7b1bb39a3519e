import { type ComponentProps, type Ref, useImperativeHandle, useLayoutEffect, useRef } from "react"
import { SECRET_MARK } from "@/core/browser/closed-elements"

interface TextAttributes<Control> extends Pick<ComponentProps<"input">, "name" | "value" | "defaultValue"> {
    ref?: Ref<Control>
}

/**
 * Returns the attributes of a control that may hold a password, key or token. React would also write a secret value to
 * the markup, where selectors, style sheets and code that reads the surrounding elements can find it, so the value is
 * only set as a property. A secret control also has no name, so that forms don't submit it.
 */
export function useSecretText<Control extends HTMLInputElement | HTMLTextAreaElement>(
    isSecret: boolean,
    attributes: TextAttributes<Control>,
) {
    const { value, defaultValue, ref } = attributes
    const control = useRef<Control>(null)
    const text = String(value ?? defaultValue ?? "")
    useImperativeHandle(isSecret ? ref : undefined, () => control.current as Control, [])
    useLayoutEffect(() => {
        if (isSecret && control.current) control.current.value = text
    }, [isSecret, text])
    return isSecret ? { [SECRET_MARK]: true, ref: control } : attributes
}
