import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { suppressFailureToast } from "../api/failure-toasts"
import type { ServerQuery } from "../api/server-query"
import { usePathname } from "../navigation/router"

/**
 * Repeats a failed query when the user opens another page. Use this in components that stay mounted on all pages. If
 * the repeated query also fails, there's no toast.
 */
export function useRetryOnNextPage<Query extends Pick<ServerQuery<unknown>, "isError" | "refetch">>(
    query: Query,
): Query {
    const { isError, refetch } = query
    const pathname = usePathname()
    useUpdateEffect(() => {
        if (!isError) return
        // Don't cancel a running request, because the new page may have already sent it.
        void refetch({ cancelRefetch: false }).then(({ error }) => error && suppressFailureToast(error))
    }, [pathname])
    return query
}
