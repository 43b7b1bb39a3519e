import type { DirectoryLookup } from "../records/directory-lookup"
import { queryClient } from "../state/query-client"
import { API_ENDPOINTS } from "./endpoints"
import { query } from "./hook-factories"
import { tovFetch } from "./request"

const { key, methods, endpoint } = API_ENDPOINTS.DIRECTORY_SELECTOR.DirectorySelector

/** Looks up a path on the server's machine. Returns the previous path's result until the response arrives. */
export const useDirectorySelector = query("DIRECTORY_SELECTOR", "DirectorySelector")
    .sends<{ input: string }>(({ input }) => [input])
    .returns<DirectoryLookup>({ muteError: true, placeholderData: (previous) => previous })

/** Looks up a path on the server's machine without using a cached result, and caches the new one. */
export function lookUpDirectory(input: string): Promise<DirectoryLookup | null> {
    return queryClient.fetchQuery({
        queryKey: [key, input],
        queryFn: async () =>
            (await tovFetch<DirectoryLookup>({ endpoint, method: methods[0], data: { input } })) ?? null,
    })
}
