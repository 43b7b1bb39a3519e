import type { LucideIcon } from "lucide-react"
import { RadioGroup, type RadioGroupProps } from "@/ui/fields/radio-group"

interface ReaderChoiceProps<Value extends string> extends Pick<RadioGroupProps, "label" | "help" | "disabled"> {
    /** Label of each value. The values are offered in this order. */
    labels: { [Each in Value]: string }
    icons: { [Each in Value]: LucideIcon }
    value: Value
    onChoose: (value: Value) => void
}

export function ReaderChoice<Value extends string>({
    labels,
    icons,
    value,
    onChoose,
    ...frame
}: ReaderChoiceProps<Value>) {
    const values = Object.keys(labels) as Value[]
    return (
        <RadioGroup
            {...frame}
            value={value}
            onValueChange={(chosen) => onChoose(chosen as Value)}
            stackClass="flex flex-wrap gap-x-6 gap-y-2 space-y-0"
            options={values.map((each) => {
                const Icon: LucideIcon = icons[each]
                return {
                    value: each,
                    label: (
                        <span className="flex items-center gap-2">
                            <Icon aria-hidden="true" className="size-4 text-muted" />
                            {labels[each]}
                        </span>
                    ),
                }
            })}
        />
    )
}
