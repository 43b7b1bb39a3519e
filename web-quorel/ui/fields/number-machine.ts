import { machine } from "@zag-js/number-input"
import { toOwnSeparators } from "@/ui/fields/decimal-separator"

/**
 * The library writes text and caret a frame later, over what was typed or moved meanwhile, and takes a comma that parts
 * thousands in its locale for nothing else. This one writes at once, and reads "7,5" like "7.5".
 */
export const numberMachine: typeof machine = {
    ...machine,
    effects: [...(machine.effects as string[]), "readEitherSeparator"],
    implementations: {
        ...machine.implementations,
        effects: {
            ...machine.implementations?.effects,
            readEitherSeparator({ prop, scope }) {
                const input = scope.getById<HTMLInputElement>(scope.id ?? "")
                const enter = (event: InputEvent) => enterNumber(event, prop("locale"))
                input?.addEventListener("beforeinput", enter)
                return () => input?.removeEventListener("beforeinput", enter)
            },
        },
        actions: {
            ...machine.implementations?.actions,
            syncInputElement({ event, context, computed, scope }) {
                const input = scope.getById<HTMLInputElement>(scope.id ?? "")
                if (input)
                    writeText(input, event.type === "INPUT.CHANGE" ? context.get("value") : computed("formattedValue"))
            },
        },
    },
}

function enterNumber(event: InputEvent, locale: string | undefined): void {
    const { data } = event
    const decimal = new Intl.NumberFormat(locale).format(1.5).charAt(1)
    const text = data && toOwnSeparators(data, decimal)
    if (!text || text === data) return
    event.preventDefault()
    const input = event.target as HTMLInputElement
    const { value, selectionStart, selectionEnd } = input
    const [start, end] = [selectionStart ?? value.length, selectionEnd ?? value.length]
    const hasDecimal = (value.slice(0, start) + value.slice(end)).includes(decimal)
    if (hasDecimal && text.includes(decimal)) return
    input.setRangeText(text, start, end, "end")
    input.dispatchEvent(new InputEvent("input", { bubbles: true }))
}

/** The caret keeps its place among the digits: those after it stay after it. */
function writeText(input: HTMLInputElement, text: string): void {
    const { value: previous, selectionEnd } = input
    if (text === previous) return
    input.value = text
    const caret = Math.max(0, text.length - (previous.length - (selectionEnd ?? previous.length)))
    input.setSelectionRange(caret, caret)
}
