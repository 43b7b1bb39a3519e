import { cn } from "@/ui/foundation/class-names"

interface ControlBarGradientProps {
    /** Its name in `data-vc-element`. */
    name: string
    isShown: boolean
    className: string
}

/** Darkens an edge of the picture, so that the controls on it can be read. */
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
