import { TovImage } from "@/ui/media/tov-image"

/** Left-aligned in wide windows, so that the logo doesn't move when the sidebar expands. */
export function SidebarLogo() {
    return (
        <TovImage
            src="/tovarin-logo.png"
            alt="logo"
            width={32}
            height={32}
            priority
            className="mx-auto mb-4 lg:ml-2 lg:mr-0"
        />
    )
}
