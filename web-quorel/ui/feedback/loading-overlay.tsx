/*
 * Lays a blurred, half-transparent layer over its container, with a spinner and optional content
 * in a centered column. It is positioned absolutely with a full inset, so the container must be
 * positioned for the layer to stay within it.
 */
import { cva } from "class-variance-authority"
import type { ComponentProps } from "react"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const LOADING_OVERLAY_STYLES = defineStyles({
    overlay: cva(
        "UI-LoadingOverlay__overlay absolute inset-0 z-10 mt-0! flex size-full flex-col items-center justify-center overflow-hidden bg-background/50 pt-4 backdrop-blur-sm",
    ),
})

export type LoadingOverlayProps = ComponentProps<"div"> & {
    /**
     * Takes precedence over `showSpinner` and `children`.
     */
    hide?: boolean
    showSpinner?: boolean
}

/** Covers the nearest positioned ancestor. */
export function LoadingOverlay({
    hide = false,
    showSpinner = true,
    className,
    children,
    ...rest
}: LoadingOverlayProps) {
    // Nothing stays in the DOM, so children that hold state lose it when the overlay is hidden.
    if (hide) return null
    return (
        <div {...rest} className={cn(LOADING_OVERLAY_STYLES.overlay(), className)}>
            {showSpinner && <LoadingSpinner />}
            {children}
        </div>
    )
}
