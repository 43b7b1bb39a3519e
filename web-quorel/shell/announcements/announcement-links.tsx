import { toWebAddress } from "@/core/browser/web-address"
import type { Announcement } from "@/core/records/announcement"
import { BUTTON_STYLES, type ButtonProps } from "@/ui/feedback/button"
import { AppLink } from "@/ui/navigation/app-link"

interface AnnouncementLinksProps {
    actions: Announcement["actions"]
    intent: ButtonProps["intent"]
}

/** Shows those actions of an announcement that are links to web pages. */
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
