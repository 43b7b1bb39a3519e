import { usePathname } from "@/core/navigation/router"

/** Darkens the background of the top bar, except on an anime's page, which has its own banner there. */
export function LayoutHeaderBackground() {
    if (usePathname().startsWith("/entry")) return null
    return (
        <>
            <div data-layout-header-background className="absolute inset-x-0 bottom-0 h-80 bg-black/50" />
            <div
                data-layout-header-background-gradient
                className="absolute inset-x-0 bottom-0 h-32 bg-linear-to-t from-background to-transparent"
            />
        </>
    )
}
