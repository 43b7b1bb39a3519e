import { ArrowLeft } from "lucide-react"
import { BUTTON_STYLES, ICON_BUTTON_STYLES } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { AppLink } from "@/ui/navigation/app-link"

/** A link from a page to its parent page. */
export function BackLink({ href, label }: { href: string; label: string }) {
    return (
        <AppLink
            href={href}
            aria-label={label}
            className={cn(
                BUTTON_STYLES.root({ intent: "gray-outline" }),
                ICON_BUTTON_STYLES.root({ size: "sm", rounded: true }),
            )}
        >
            <ArrowLeft />
        </AppLink>
    )
}
