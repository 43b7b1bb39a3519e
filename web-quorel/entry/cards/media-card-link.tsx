import type { KeyboardEvent } from "react"
import { AppLink, type AppLinkProps } from "@/ui/navigation/app-link"

export type MediaCardLinkProps = Omit<AppLinkProps, "href" | "onClick"> & {
    link: string
    /** Called instead of opening the link. */
    onClick?: () => void
}

export function MediaCardLink({ link, onClick, ...rest }: MediaCardLinkProps) {
    if (!onClick) return <AppLink {...rest} href={link} />
    // Make the anchor focusable, because anchors without `href` aren't.
    return <AppLink role="button" tabIndex={0} {...rest} onClick={onClick} onKeyDown={clickByKey} />
}

function clickByKey(event: KeyboardEvent<HTMLAnchorElement>): void {
    if (event.key !== "Enter" && event.key !== " ") return
    event.preventDefault()
    event.currentTarget.click()
}
