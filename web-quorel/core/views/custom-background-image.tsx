import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { getAssetUrl } from "../api/asset-urls"
import { useThemeSettings } from "../state/theme-settings"

/** The user's custom background image, which is shown on all pages. */
export function CustomBackgroundImage({ className, style, ...rest }: ComponentProps<"div">) {
    const {
        libraryScreenCustomBackgroundImage: image,
        libraryScreenCustomBackgroundBlur: blur,
        libraryScreenCustomBackgroundOpacity: opacity,
    } = useThemeSettings()

    if (!image) return null
    return (
        <div
            data-custom-background-image="true"
            // With a z-index of 0, the image would cover pages without positioned elements and block their links.
            className="fixed inset-0 -z-1 animate-in fade-in fill-mode-backwards delay-100 duration-1000"
        >
            {blur !== "" && (
                <div
                    data-custom-background-image-blur="true"
                    className="fixed inset-0 z-0"
                    style={{ backdropFilter: `blur(${blur})` }}
                />
            )}
            <div
                data-custom-background-image-cover="true"
                className={cn(
                    "fixed inset-0 -z-1 bg-cover bg-center bg-no-repeat transition-opacity duration-1000",
                    className,
                )}
                style={{ backgroundImage: `url("${getAssetUrl(image)}")`, opacity: opacity / 100, ...style }}
                {...rest}
            />
        </div>
    )
}
