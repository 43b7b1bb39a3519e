import { cva } from "class-variance-authority"
import { Slider as SliderPrimitive } from "radix-ui"
import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

const SLIDER_STYLES = defineStyles({
    root: cva("UI-Slider__root relative flex touch-none select-none items-center", {
        variants: {
            orientation: { horizontal: "h-5 w-full", vertical: "h-full w-5 flex-col" },
        },
    }),
    track: cva("UI-Slider__track relative grow overflow-hidden rounded-full bg-white/20", {
        variants: { orientation: { horizontal: "h-[3px]", vertical: "w-[3px]" } },
    }),
    range: cva("UI-Slider__range absolute bg-white", {
        variants: { orientation: { horizontal: "h-full", vertical: "w-full" } },
    }),
    thumb: cva("UI-Slider__thumb block size-[15px] cursor-pointer rounded-full bg-white focus-ring"),
})

export type SliderProps = ComponentProps<typeof SliderPrimitive.Root>

/** A slider with one thumb, which gets the `aria-label`. */
export function Slider({ className, orientation = "horizontal", "aria-label": ariaLabel, ...rest }: SliderProps) {
    return (
        <SliderPrimitive.Root
            {...rest}
            orientation={orientation}
            className={cn(SLIDER_STYLES.root({ orientation }), className)}
        >
            <SliderPrimitive.Track className={SLIDER_STYLES.track({ orientation })}>
                <SliderPrimitive.Range className={SLIDER_STYLES.range({ orientation })} />
            </SliderPrimitive.Track>
            <SliderPrimitive.Thumb aria-label={ariaLabel} className={SLIDER_STYLES.thumb()} />
        </SliderPrimitive.Root>
    )
}
