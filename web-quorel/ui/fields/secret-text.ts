import { type ComponentProps, type Ref, useImperativeHandle, useLayoutEffect, useRef } from "react"
import { SECRET_MARK } from "@/core/browser/closed-elements"

interface TextAttributes<Control> extends Pick<ComponentProps<"input">, "name" | "value" | "defaultValue"> {
    ref?: Ref<Control>
}

/**
 * The attributes of a control that holds a password, key or token. Its text is only a property: React would write it
 * into the markup as well, where selectors, style sheets and whoever reads the elements around it find it. Without a
 * name, no form around it sends it.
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
