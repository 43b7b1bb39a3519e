import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"

/** Makes the badges at the bottom of a cover readable. */
export function MediaCardBodyBottomGradient() {
    const { libraryScreenCustomBackgroundImage, hasCustomBackgroundColor } = useThemeSettings()
    return (
        <div
            data-media-card-body-bottom-gradient
            className={cn(
                "pointer-events-none absolute inset-x-0 -bottom-1 bg-linear-to-t from-[#0c0c0c] to-transparent",
                libraryScreenCustomBackgroundImage || hasCustomBackgroundColor
                    ? "h-2/5 opacity-80"
                    : "h-1/2 to-40% opacity-90",
            )}
        />
    )
}
