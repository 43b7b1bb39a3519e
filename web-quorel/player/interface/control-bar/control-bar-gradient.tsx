import { cn } from "@/ui/foundation/class-names"

interface ControlBarGradientProps {
    /** Value of `data-vc-element`. */
    name: string
    isShown: boolean
    className: string
}

/** Darkens an edge of the video, so that the controls over it are readable. */
export function ControlBarGradient({ name, isShown, className }: ControlBarGradientProps) {
    return (
        <div
            data-vc-element={name}
            className={cn(
                "pointer-events-none absolute inset-x-0 z-20 from-black/90 via-55% via-black/60 to-transparent transition-opacity duration-300",
                !isShown && "opacity-0",
                className,
            )}
        />
    )
}
