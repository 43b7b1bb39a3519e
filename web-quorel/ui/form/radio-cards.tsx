import { RadioGroup, type RadioGroupProps } from "@/ui/fields/radio-group"
import { cn } from "@/ui/foundation/class-names"

export type RadioCardsProps = Omit<RadioGroupProps, "stackClass"> & {
    radioGroupStackClass?: string
}

/** A radio group that shows each option as a large card. */
export function RadioCards({
    radioGroupStackClass,
    itemContainerClass,
    itemClass,
    itemLabelClass = "flex flex-col items-center text-center font-medium text-muted transition-colors data-[state=checked]:text-brand",
    itemIndicatorClass = "hidden",
    ...rest
}: RadioCardsProps) {
    return (
        <RadioGroup
            {...rest}
            stackClass={cn("flex flex-col gap-2 space-y-0 md:flex-row", radioGroupStackClass)}
            itemContainerClass={cn(
                "relative w-full items-center justify-center rounded-xl border border-transparent bg-subtle px-8 py-4 transition-colors hover:bg-white/10 data-[state=checked]:border-brand/50 data-[state=checked]:bg-subtle-highlight md:w-fit",
                itemContainerClass,
            )}
            itemClass={cn("absolute top-2 right-2 border-transparent data-[state=unchecked]:bg-transparent", itemClass)}
            itemLabelClass={itemLabelClass}
            itemIndicatorClass={itemIndicatorClass}
        />
    )
}
