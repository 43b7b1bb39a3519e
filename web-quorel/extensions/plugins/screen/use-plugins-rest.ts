import { usePathname } from "@/core/navigation/router"

/** On the page where the user gets rid of them, plugins can't do anything to the page. */
export function usePluginsRest(): boolean {
    // The router takes capitals for small letters.
    return /^\/extensions/i.test(usePathname())
}
