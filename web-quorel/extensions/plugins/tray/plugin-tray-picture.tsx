import { Puzzle } from "lucide-react"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { Badge, type BadgeProps } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"

/** A plugin's icon. Its parent must be positioned. */
export function PluginTrayPicture({ iconUrl }: PluginTrayIconData) {
    return iconUrl ? (
        <TovImage
            data-plugin-tray-icon-image
            src={iconUrl}
            alt=""
            fill
            isExternal
            priority
            className="rounded-full object-contain p-1"
        />
    ) : (
        <Puzzle data-plugin-tray-icon-image-fallback className="absolute inset-0 m-auto size-4" aria-hidden="true" />
    )
}

/** Shows the number that a plugin has set on its tray icon. */
export function PluginTrayBadge({ trayIcon, className, ...rest }: BadgeProps & { trayIcon: PluginTrayIconData }) {
    if (!trayIcon.badgeNumber) return null
    return (
        <Badge
            {...rest}
            size="sm"
            intent={`${trayIcon.badgeIntent}-solid` as BadgeProps["intent"]}
            className={cn("min-w-[1.2rem] px-1", className)}
        >
            {trayIcon.badgeNumber}
        </Badge>
    )
}
