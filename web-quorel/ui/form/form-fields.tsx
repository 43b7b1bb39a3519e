import { type ComponentProps, useLayoutEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import { keepFocus } from "@/ui/foundation/keep-focus"
import { useEventListener } from "@/ui/foundation/use-event-listener"

interface FormFieldsProps extends Omit<ComponentProps<"fieldset">, "disabled" | "inert" | "ref"> {
    isLocked: boolean
}

/**
 * Fields and buttons that are locked while what they hold is sent: what is changed then would be lost. The keyboard
 * goes on where it was.
 */
export function FormFields({ isLocked, className, ...rest }: FormFieldsProps) {
    const fieldset = useRef<HTMLFieldSetElement>(null)
    useLayoutEffect(() => {
        if (isLocked && fieldset.current) return keepFocus(fieldset.current)
    }, [isLocked])
    function swallowTyping(event: KeyboardEvent) {
        if (isLocked && isTyped(event) && (event.target as Element).contains(fieldset.current)) event.preventDefault()
    }
    // The focus is lost: who goes on typing would set off the page's shortcuts.
    useEventListener("keydown", swallowTyping, undefined, true)
    return (
        <fieldset
            {...rest}
            ref={fieldset}
            disabled={isLocked}
            // A disabled select still opens under the pointer, and a row can still be dragged.
            inert={isLocked}
            className={cn("min-w-0 transition-opacity disabled:opacity-50 disabled:[&_button]:opacity-100", className)}
        />
    )
}

function isTyped({ key, ctrlKey, metaKey, altKey }: KeyboardEvent): boolean {
    return key.length === 1 && !ctrlKey && !metaKey && !altKey
}
