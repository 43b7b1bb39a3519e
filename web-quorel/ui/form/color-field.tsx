/*
 * Combines a text input with a color picker in a popover, and replaces text that isn't a color
 * when the user is done. Typed text goes straight to onChange, whereas a picked color first
 * changes the local text and is reported once it has come to rest. Meanwhile, the last valid color
 * that settled is remembered. Leaving the field or pressing Enter puts that color in place of
 * invalid text.
 */
import { colord } from "colord"
import { useState } from "react"
import { HexColorPicker } from "react-colorful"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"
import { type BoundInputProps, withFormBinding } from "@/ui/form/form-binding"
import { useStartingValue } from "@/ui/form/starting-value"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { Popover } from "@/ui/overlays/popover"

const FALLBACK_COLOR = "#000"
const PICKING_PAUSE = 200

const isColor = (text: string) => colord(text).isValid()

/** A field for a color, which users can type or pick. */
export const ColorField = withFormBinding(function ColorField({
    value = "",
    onChange,
    onBlur,
    onKeyDown,
    ...rest
}: BoundInputProps<TextInputProps, string>) {
    useStartingValue<string>(rest.name, (color) => color || FALLBACK_COLOR)
    // Typed text is reported immediately, a picked color after a short pause.
    const [text, setText] = useResettingState(value, value)
    const settledText = useDebounce(text, PICKING_PAUSE)
    const [lastColor, setLastColor] = useState(FALLBACK_COLOR)
    // Set during render, so that settle() needn't wait for an effect. The comparison ends the
    // re-rendering once both are equal.
    if (settledText !== lastColor && isColor(settledText)) setLastColor(settledText)

    useUpdateEffect(() => {
        // While the picker moves, settledText lags behind text, and typed text already equals
        // value. Dragging from #000 to #f00 without a pause thus gives one call, with #f00.
        if (settledText === text && text !== value) onChange(text)
    }, [settledText])

    function settle() {
        // With #f00 settled, typing #f00z and leaving the field reports #f00.
        if (!isColor(text)) onChange(lastColor)
    }

    return (
        <TextInput
            {...rest}
            value={text}
            onValueChange={onChange}
            onBlur={(event) => {
                // Correct the value first, so that the form's blur handler runs after the
                // correction.
                settle()
                onBlur(event)
            }}
            onKeyDown={(event) => {
                // Enter submits the form without a blur event, so replace an invalid color now.
                if (event.key === "Enter") settle()
                onKeyDown?.(event)
            }}
            rightAddon={
                <Popover
                    className="w-auto p-3"
                    align="end"
                    trigger={
                        <button
                            type="button"
                            aria-label="Pick a color"
                            disabled={rest.disabled || rest.readonly}
                            className="-mx-1.5 size-7 cursor-pointer rounded-md border border-border-strong focus-ring"
                            style={{ backgroundColor: text }}
                        />
                    }
                >
                    <HexColorPicker color={colord(isColor(text) ? text : lastColor).toHex()} onChange={setText} />
                </Popover>
            }
        />
    )
})
