import { machine } from "@zag-js/number-input"

/** The library writes text and caret a frame later, over what was typed or moved meanwhile. This one does it at once. */
export const numberMachine: typeof machine = {
    ...machine,
    implementations: {
        ...machine.implementations,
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

/** The caret keeps its place among the digits: those after it stay after it. */
function writeText(input: HTMLInputElement, text: string): void {
    const { value: previous, selectionEnd } = input
    if (text === previous) return
    input.value = text
    const caret = Math.max(0, text.length - (previous.length - (selectionEnd ?? previous.length)))
    input.setSelectionRange(caret, caret)
}
