import { usePathname } from "@/core/navigation/router"

/**
 * Whether plugins are suspended. This applies to the extensions pages, where the user can remove plugins. There, a
 * plugin can open something only after a click in its tray.
 */
export function usePluginsSuspended(): boolean {
    // The router ignores case.
    return /^\/extensions/i.test(usePathname())
}
