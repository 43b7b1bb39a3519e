/*
 * Shows a plugin's icon as an image or as markup, with a puzzle piece if there is none.
 */
import { Puzzle } from "lucide-react"
import { cn } from "@/ui/foundation/class-names"
import { MarkupIcon } from "@/ui/media/markup-icon"

/**
 * Tested at the start of the text, so /logo.png counts as an address, while text that starts with
 * an angle bracket is treated as markup.
 */
const PICTURE_ADDRESS = /^(https?:\/\/|data:image\/|\/)/

export interface PluginEpisodeTabIconProps {
    /** URL of an image, or SVG markup. */
    icon?: string | null
    className?: string
}

export function PluginEpisodeTabIcon({ icon, className }: PluginEpisodeTabIconProps) {
    const classes = cn("size-4", className)
    if (!icon) return <Puzzle aria-hidden="true" className={classes} />
    if (!PICTURE_ADDRESS.test(icon)) return <MarkupIcon markup={icon} className={classes} />
    return <img src={icon} alt="" aria-hidden="true" className={cn("rounded-xs object-contain", classes)} />
}
