import { toWebAddress } from "@/core/browser/web-address"
import type { Announcement } from "@/core/records/announcement"
import { BUTTON_STYLES, type ButtonProps } from "@/ui/feedback/button"
import { AppLink } from "@/ui/navigation/app-link"

interface AnnouncementLinksProps {
    actions: Announcement["actions"]
    intent: ButtonProps["intent"]
}

/**
 * Links for an announcement's actions. Leaves out actions of other types than "link", and those without a valid web
 * URL. Following a link doesn't dismiss the announcement.
 */
export function AnnouncementLinks({ actions, intent }: AnnouncementLinksProps) {
    const links = (actions ?? []).flatMap(({ type, url, label }) => {
        const address = type === "link" ? toWebAddress(url) : undefined
        return address ? [{ address, label }] : []
    })
    if (links.length === 0) return null
    return (
        <div className="flex flex-wrap gap-2">
            {links.map(({ address, label }) => (
                <AppLink
                    key={`${label} ${address}`}
                    href={address}
                    target="_blank"
                    className={BUTTON_STYLES.root({ intent, size: "sm" })}
                >
                    {label}
                </AppLink>
            ))}
        </div>
    )
}
