import { machine } from "@zag-js/number-input"
import { hasValidThousands, keepThousands, toHalfWidth, toLocaleSeparators } from "@/ui/fields/decimal-separator"

const libraryComputed = machine.computed as NonNullable<typeof machine.computed>
const libraryEffects = machine.implementations?.effects
type MachineParts = Parameters<typeof libraryComputed.parser>[0]

const isWhole = ({ prop }: MachineParts) => prop("formatOptions")?.maximumFractionDigits === 0

/**
 * Returns the parser of `@zag-js/number-input`. In fields for whole numbers, the parser doesn't receive the number
 * format. Otherwise, it would reject the decimal point when the user types "24.5", and the number would become 245.
 */
function parserOf(params: MachineParts) {
    if (!isWhole(params)) return libraryComputed.parser(params)
    const prop = ((name) => (name === "formatOptions" ? undefined : params.prop(name))) as MachineParts["prop"]
    return libraryComputed.parser({ ...params, prop })
}

/**
 * The library's number input with some changes: "7,5" is read as 7.5 even in English, and the text and the caret are
 * updated immediately. The library updates them one frame later, which would overwrite characters typed in between.
 */
export const numberMachine: typeof machine = {
    ...machine,
    computed: {
        ...libraryComputed,
        parser(params) {
            const parser = parserOf(params)
            const read = (text: string) => parser.parse(toLocaleSeparators(toHalfWidth(text), params.prop("locale")))
            return Object.assign(Object.create(parser), {
                parse: (text: string) => (isWhole(params) ? Math.trunc(read(text)) : read(text)),
                // Accepts all separators, because `settleSeparators` checks them after they have been entered.
                isValidPartialNumber: (text: string) =>
                    parser.isValidPartialNumber(toHalfWidth(text).replace(/[.,]/g, "")),
            })
        },
    },
    // Omits the library's `trackFormControl`. After a disabled fieldset is enabled again, `trackFormControl` would
    // enable the field too late for `keepFocus` to restore the focus.
    effects: ["settleSeparators"],
    on: {
        ...machine.on,
        // The library ignores changed text unless the field has the focus. But if Ctrl+Z restores the text of a field
        // that the user has left, the browser changes the text first, and then moves the focus.
        "INPUT.CHANGE": { actions: ["setValue", "setHint"] },
    },
    implementations: {
        ...machine.implementations,
        effects: {
            ...libraryEffects,
            /**
             * Ends a press when its button becomes disabled, such as at the end of the range. Otherwise, the press would
             * continue, because the browser doesn't report the release of a disabled button, and the field would ignore
             * the keyboard.
             */
            trackButtonDisabled(params) {
                const { event, context, send } = params
                // At the start of a press, only the event knows the pressed button, because the context isn't updated
                // before the next render.
                const get: typeof context.get = (name) => (name === "hint" && event.hint) || context.get(name)
                return libraryEffects?.trackButtonDisabled?.({
                    ...params,
                    context: { ...context, get },
                    // With the pointer's type, a tap doesn't open the on-screen keyboard.
                    send: (end) => send({ ...end, pointerType: event.pointerType }),
                })
            },
            settleSeparators(params) {
                const input = params.scope.getById<HTMLInputElement>(params.scope.id ?? "")
                function settle({ data, inputType }: InputEvent): void {
                    if (!input) return
                    const previous = toHalfWidth(params.context.get("value"))
                    const text = toHalfWidth(input.value)
                    const locale = params.prop("locale")
                    const isNumber = () =>
                        hasValidThousands(text) &&
                        parserOf(params).isValidPartialNumber(toLocaleSeparators(text, locale))
                    if (inputType?.startsWith("delete") || /^\d+$/.test(data ?? "")) {
                        writeText(input, keepThousands(previous, text, locale))
                    } else if (!isNumber()) {
                        writeText(input, previous)
                    }
                }
                input?.addEventListener("input", settle)
                return () => input?.removeEventListener("input", settle)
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

/** Writes the text and keeps the caret before the same digits. */
function writeText(input: HTMLInputElement, text: string): void {
    const { value: previous, selectionEnd } = input
    if (text === previous) return
    input.value = text
    const after = countDigits(previous.slice(selectionEnd ?? previous.length))
    let caret = text.length
    while (caret > 0 && countDigits(text.slice(caret)) < after) caret--
    input.setSelectionRange(caret, caret)
}

const countDigits = (text: string) => text.replace(/\P{Nd}/gu, "").length
