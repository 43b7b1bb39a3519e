/*
 * Shows a centered spinning icon with an optional title below it. `LoadingSpinner` lays out the
 * block and falls back to `LoadingSpinnerIcon`, which can also be used alone where the block's
 * full width and fixed height don't fit.
 */
import { cva } from "class-variance-authority"
import { Loader } from "lucide-react"
import type { ComponentProps, ReactNode } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const LOADING_SPINNER_STYLES = defineStyles({
    container: cva("UI-LoadingSpinner__container flex h-24 w-full flex-col items-center justify-center"),
    icon: cva("UI-LoadingSpinner__icon mr-2 inline size-10 animate-spin text-muted"),
    title: cva("UI-LoadingSpinner__title py-2 text-base font-medium text-foreground"),
})

/**
 * The `title` of a div is a plain string attribute, so it is omitted to let this one be any node.
 */
export type LoadingSpinnerProps = Omit<ComponentProps<"div">, "title"> & {
    title?: ReactNode
    /**
     * Replaces the default icon. Only null and undefined fall back to it, so false shows no icon
     * at all.
     */
    spinner?: ReactNode
    containerClass?: string
    /**
     * Applies to the default icon only, and has no effect on a custom `spinner`.
     */
    iconClass?: string
}

/** Use `containerClass` for styling, because `className` and `children` are ignored. */
export function LoadingSpinner({ title, spinner, containerClass, iconClass, ...rest }: LoadingSpinnerProps) {
    return (
        <div {...rest} className={cn(LOADING_SPINNER_STYLES.container(), containerClass)}>
            {spinner ?? <LoadingSpinnerIcon className={iconClass} />}
            {title && <p className={LOADING_SPINNER_STYLES.title()}>{title}</p>}
        </div>
    )
}

export function LoadingSpinnerIcon({ className }: { className?: string }) {
    return <Loader className={cn(LOADING_SPINNER_STYLES.icon(), className)} />
}
