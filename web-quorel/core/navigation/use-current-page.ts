import { usePathname, useSearchParams } from "./router"

/** Tells pages apart, those of two anime as well. Stays the same when only a filter or a tab changes. */
export function useCurrentPage(): string {
    return `${usePathname()} ${useSearchParams().get("id")}`
}
