import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { passOverFailedQuery } from "../api/failure-toasts"
import type { ServerQuery } from "../api/server-query"
import { usePathname } from "../navigation/router"

/**
 * For what all pages share: no page that opens asks for it. After a failure, it is asked for again with the next one,
 * and should that fail too, it is no news.
 */
export function useRetryOnNextPage<Query extends ServerQuery<unknown>>(query: Query): Query {
    const { isError, refetch } = query
    useUpdateEffect(() => {
        if (!isError) return
        // The new page may have sent the request already.
        void refetch({ cancelRefetch: false }).then(({ error }) => error && passOverFailedQuery(error))
    }, [usePathname()])
    return query
}
