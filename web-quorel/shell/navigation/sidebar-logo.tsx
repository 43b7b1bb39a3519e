import { TovImage } from "@/ui/media/tov-image"

/** Beside the page it keeps its place when the sidebar grows. */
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
