import { machine } from "@zag-js/number-input"
import { keepThousands, partsThousandsBefore, toOwnSeparators } from "@/ui/fields/decimal-separator"

const libraryComputed = machine.computed as NonNullable<typeof machine.computed>
type MachineParts = Parameters<typeof libraryComputed.parser>[0]

const isWhole = ({ prop }: MachineParts) => prop("formatOptions")?.maximumFractionDigits === 0

/** The library's own would throw the point of "24.5" away in a field for whole numbers, and so make it 245. */
function parserOf(params: MachineParts) {
    if (!isWhole(params)) return libraryComputed.parser(params)
    const prop = ((name) => (name === "formatOptions" ? undefined : params.prop(name))) as MachineParts["prop"]
    return libraryComputed.parser({ ...params, prop })
}

/**
 * The library takes a comma that parts thousands in its locale for nothing else, and writes text and caret a frame
 * later, over what was typed or moved meanwhile. This one reads "7,5" like "7.5", and writes at once.
 */
export const numberMachine: typeof machine = {
    ...machine,
    computed: {
        ...libraryComputed,
        /** Every number of the machine is read here. */
        parser(params) {
            const parser = parserOf(params)
            const read = (text: string) => parser.parse(toOwnSeparators(text, params.prop("locale")))
            return Object.assign(Object.create(parser), {
                parse: (text: string) => (isWhole(params) ? Math.trunc(read(text)) : read(text)),
                // Whether a separator may stay is seen once it stands among the others.
                isValidPartialNumber: (text: string) => parser.isValidPartialNumber(text.replace(/[.,]/g, "")),
            })
        },
    },
    // The library's own takes over what a fieldset disables, and gives it back too late to take the focus again.
    effects: ["settleSeparators"],
    implementations: {
        ...machine.implementations,
        effects: {
            ...machine.implementations?.effects,
            settleSeparators(params) {
                const input = params.scope.getById<HTMLInputElement>(params.scope.id ?? "")
                function settle({ data, inputType }: InputEvent): void {
                    if (!input) return
                    const [previous, text, locale] = [params.context.get("value"), input.value, params.prop("locale")]
                    const isNumber = () =>
                        partsThousandsBefore(text) &&
                        parserOf(params).isValidPartialNumber(toOwnSeparators(text, locale))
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

/** The caret keeps its place among the digits: those after it stay after it. */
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
