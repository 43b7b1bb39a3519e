import { type ComponentProps, type Ref, useImperativeHandle, useLayoutEffect, useRef } from "react"
import { SECRET_MARK } from "@/core/browser/closed-elements"

interface TextAttributes<Control> extends Pick<ComponentProps<"input">, "name" | "value" | "defaultValue"> {
    ref?: Ref<Control>
}

/**
 * Returns the attributes of an input or textarea that may hold a secret. A secret text is only set as a property of the
 * element, because React would also write it to the markup, where plugins could read it. Secret fields also have no
 * name, so that forms don't submit them.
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
