/*
 * Builds hooks on TanStack's infinite query. The chained calls `sends` and `returns` exist for the
 * types: each fixes one type argument, while `Group` is still inferred from the first call.
 */
import { useInfiniteQuery } from "@tanstack/react-query"
import { useEffect } from "react"
import type { AnilistPage } from "../records/anilist-page"
import { API_ENDPOINTS, type EndpointGroup, type OperationName } from "./endpoints"
import { reportFailedQuery } from "./failure-toasts"
import { tovFetch } from "./request"

/**
 * Creates a hook for an AniList search whose results a screen loads page by page. All pages of a search are cached
 * together, under `key` and the search variables.
 *
 * `pagedSearch("ANILIST", "AnilistListAnime", "advanced-search-anime").sends<Variables>().returns<AnimeMedia>()`
 * creates `useSearch(variables, { enabled })`.
 */
export function pagedSearch<Group extends EndpointGroup>(group: Group, name: OperationName<Group>, key: string) {
    const { methods, endpoint } = API_ENDPOINTS[group][name]
    return {
        sends: <Variables extends object>() => ({
            returns:
                <Media>() =>
                (variables: Variables, { enabled }: { enabled: boolean }) => {
                    const search = useInfiniteQuery({
                        queryKey: [key, variables],
                        queryFn: async ({ pageParam: page }) => {
                            // The variables are spread last, so they must not have a `page`
                            // member: it would replace the requested page number.
                            const data = { page, ...variables }
                            const reply = tovFetch<AnilistPage<Media>>({ endpoint, method: methods[0], data })
                            return (await reply) ?? null
                        },
                        initialPageParam: 1,
                        // Pages count from 1, so after pages 1 and 2 the next is 2 + 1 = 3. A null
                        // page has no `pageInfo`, which yields undefined and ends the search.
                        getNextPageParam: (lastPage, pages) => {
                            const { currentPage, hasNextPage } = lastPage?.Page?.pageInfo ?? {}
                            return currentPage && hasNextPage ? pages.length + 1 : undefined
                        },
                        enabled,
                    })

                    const { error } = search
                    // The effect depends on the error object, so rendering again with the same
                    // error doesn't report it twice.
                    useEffect(() => {
                        if (error) reportFailedQuery(error)
                    }, [error])
                    return search
                },
        }),
    }
}
