import { usePathname, useSearchParams } from "./router"

/**
 * Returns a key that identifies the current page. It differs between two anime, but doesn't change with a filter or
 * tab.
 */
export function useCurrentPage(): string {
    return `${usePathname()} ${useSearchParams().get("id")}`
}
