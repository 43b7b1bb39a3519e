import { usePathname } from "@/core/navigation/router"

/**
 * Plugins are suspended on the extensions pages, where the user can remove them. There, a plugin can open something
 * only after a click in its tray.
 */
export function usePluginsSuspended(): boolean {
    // The router ignores case.
    return /^\/extensions/i.test(usePathname())
}
