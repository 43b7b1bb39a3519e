import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { getAssetUrl } from "../api/asset-urls"
import { useThemeSettings } from "../state/theme-settings"

/** The user's own picture behind every page. */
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
            // A page that positions nothing would lie below a level of 0, and its links would take no click.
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
