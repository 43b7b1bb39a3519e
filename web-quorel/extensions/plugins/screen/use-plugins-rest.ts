import { usePathname } from "@/core/navigation/router"

/** On the page where the user gets rid of them, plugins can do nothing to the page but what the user clicks for. */
export function usePluginsRest(): boolean {
    // The router takes capitals for small letters.
    return /^\/extensions/i.test(usePathname())
}
