import { type ComponentProps, useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { keepFocus } from "@/ui/foundation/keep-focus"
import { useEventListener } from "@/ui/foundation/use-event-listener"

interface FormFieldsProps extends Omit<ComponentProps<"fieldset">, "disabled" | "inert" | "ref"> {
    isLocked: boolean
}

/**
 * Fields and buttons that can be locked during a request, for example because the form closes afterwards and later
 * changes would be lost. After unlocking, the keyboard focus returns to where it was.
 */
export function LockableFieldset({ isLocked, className, ...rest }: FormFieldsProps) {
    const fieldset = useRef<HTMLFieldSetElement>(null)
    useLayoutEffect(() => {
        if (isLocked && fieldset.current) return keepFocus(fieldset.current)
    }, [isLocked])
    function swallowTyping(event: KeyboardEvent) {
        if (isLocked && isTyped(event) && (event.target as Element).contains(fieldset.current)) event.preventDefault()
    }
    // Ignore typing while locked. Disabled fields lose the focus, so the keys would trigger the page's shortcuts.
    useEventListener("keydown", swallowTyping, undefined, true)
    return (
        <fieldset
            {...rest}
            ref={fieldset}
            disabled={isLocked}
            // Needed in addition to `disabled`, because users could otherwise open selects by pointer and drag rows.
            inert={isLocked}
            className={cn("min-w-0 transition-opacity disabled:opacity-50 disabled:[&_button]:opacity-100", className)}
        />
    )
}

function isTyped({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): boolean {
    return key.length === 1 && !ctrlKey && !metaKey && !altKey
}
