/*
 * Paints a fixed layer over the window from a faint picture and a blur. The blur is a backdrop
 * filter, which affects what is painted behind it, so its element has to come after the picture.
 */
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"

interface MediaPageHeaderBlurredBackgroundProps {
    /**
     * Without a picture, the layer still has its background color and the blur element.
     */
    picture: string | null | undefined
    /**
     * Changes just the opacity. The layer stays in the document while invisible, so it can fade
     * both in and out.
     */
    isVisible: boolean
}

/** A faint, blurred version of the banner that fills the window. */
export function MediaPageHeaderBlurredBackground({ picture, isVisible }: MediaPageHeaderBlurredBackgroundProps) {
    const isSmall = useThemeSettings().mediaPageBannerSize === "small"
    return (
        <div
            data-media-page-header-blurred-background
            className={cn(
                "pointer-events-none fixed inset-0 bg-background transition-opacity duration-300",
                !isVisible && "opacity-0",
            )}
        >
            {picture && (
                <TovImage
                    data-media-page-header-blurred-background-image
                    src={picture}
                    alt=""
                    fill
                    sizes="20rem"
                    className={cn("object-cover opacity-10", isSmall ? "object-left-bottom" : "object-bottom")}
                />
            )}
            <div
                data-media-page-header-blurred-background-blur
                className="absolute inset-0 backdrop-blur-3xl backdrop-saturate-150"
            />
        </div>
    )
}
