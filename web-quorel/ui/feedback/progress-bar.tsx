/*
 * Draws a horizontal bar filled up to a percentage, or an endless animation. The fill is as wide
 * as the bar and is shifted left by the part still to go, while the bar's `overflow-hidden` cuts
 * off what sticks out. A value of 40 gives a shift of -60%, which leaves 40% of the bar covered.
 */
import { cva, type VariantProps } from "class-variance-authority"
import { Progress } from "radix-ui"
import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

/**
 * The root must keep `overflow-hidden`, or the shifted fill shows outside the bar.
 */
export const PROGRESS_BAR_STYLES = defineStyles({
    root: cva("UI-ProgressBar__root relative w-full overflow-hidden rounded-full bg-subtle", {
        variants: { size: { xs: "h-1", sm: "h-2", md: "h-3", lg: "h-4", xl: "h-6" } },
        defaultVariants: { size: "md" },
    }),
    indicator: cva("UI-ProgressBar__indicator flex size-full items-center justify-center bg-brand transition-all", {
        variants: { isIndeterminate: { true: "origin-left animate-indeterminate", false: "rounded-full" } },
        defaultVariants: { isIndeterminate: false },
    }),
})

/**
 * The primitive's own `value` is omitted because this one isn't handed to it: it only sets the
 * attributes and the shift.
 */
export type ProgressBarProps = Omit<ComponentProps<typeof Progress.Root>, "value"> &
    VariantProps<typeof PROGRESS_BAR_STYLES.root> & {
        /** Progress in percent. */
        value?: number
        /** Whether to show an endless animation instead of the value. */
        isIndeterminate?: boolean
        indicatorClass?: string
    }

/**
 * While indeterminate, `aria-valuenow` is left out, so that no specific progress is announced.
 * `rest` is spread after it, so a caller can override it.
 */
export function ProgressBar({
    value,
    size,
    isIndeterminate = false,
    indicatorClass,
    className,
    ...rest
}: ProgressBarProps) {
    return (
        <Progress.Root
            data-progress-bar="true"
            aria-valuenow={isIndeterminate ? undefined : value}
            {...rest}
            className={cn(PROGRESS_BAR_STYLES.root({ size }), className)}
        >
            <Progress.Indicator
                data-progress-value={value}
                className={cn(PROGRESS_BAR_STYLES.indicator({ isIndeterminate }), indicatorClass)}
                style={{ transform: `translateX(${(value || 0) - 100}%)` }}
            />
        </Progress.Root>
    )
}
