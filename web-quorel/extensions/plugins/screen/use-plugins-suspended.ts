import { usePathname } from "@/core/navigation/router"

/**
 * Whether plugins are suspended. This applies to the extensions pages, where the user can remove plugins: there, they
 * can only do what the user clicks for in their tray.
 */
export function usePluginsSuspended(): boolean {
    // The router ignores case.
    return /^\/extensions/i.test(usePathname())
}
