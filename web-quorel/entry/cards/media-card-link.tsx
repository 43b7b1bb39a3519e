import type { KeyboardEvent } from "react"
import { AppLink, type AppLinkProps } from "@/ui/navigation/app-link"

export type MediaCardLinkProps = Omit<AppLinkProps, "href" | "onClick"> & {
    link: string
    /** Done in place of opening the link. */
    onClick?: () => void
}

export function MediaCardLink({ link, onClick, ...rest }: MediaCardLinkProps) {
    if (!onClick) return <AppLink {...rest} href={link} />
    // An anchor that leads nowhere is out of the keyboard's reach.
    return <AppLink role="button" tabIndex={0} {...rest} onClick={onClick} onKeyDown={clickByKey} />
}

function clickByKey(event: KeyboardEvent<HTMLAnchorElement>): void {
    if (event.key !== "Enter" && event.key !== " ") return
    event.preventDefault()
    event.currentTarget.click()
}
