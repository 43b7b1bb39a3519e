import { usePathname } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { NavigationMenu } from "@/ui/navigation/navigation-menu"

// The top bar is hidden in wide windows, and these menus are hidden in narrow ones. So they are visible only if custom
// CSS shows the top bar in wide windows.

export function TopMenu() {
    const pathname = usePathname()
    const hasManga = useHasManga()
    const entry = (name: string, href: string, ...otherPaths: string[]) => ({
        name,
        href,
        isCurrent: [href, ...otherPaths].some((start) => pathname.startsWith(start)),
    })
    return (
        <NavigationMenu
            data-top-menu
            className="hidden lg:inline-flex"
            items={[
                { name: "Home", href: "/", isCurrent: pathname === "/" },
                entry("Schedule", "/schedule"),
                ...(hasManga ? [entry("Manga", "/manga")] : []),
                entry("My lists", "/lists"),
                entry("Discover", "/discover", "/search"),
            ]}
        />
    )
}

export function OfflineTopMenu() {
    const pathname = usePathname()
    const hasManga = useHasManga()
    const manga = { name: "Manga", href: "/offline/manga", isCurrent: pathname.includes("/offline/manga") }
    return (
        <NavigationMenu
            className="hidden lg:inline-flex"
            items={[
                { name: "Anime Library", href: "/offline", isCurrent: pathname === "/offline" },
                ...(hasManga ? [manga] : []),
            ]}
        />
    )
}

function useHasManga(): boolean {
    return useServerStatus()?.settings?.library?.enableManga === true
}
