import type { DirectoryLookup } from "../records/directory-lookup"
import { queryClient } from "../state/query-client"
import { API_ENDPOINTS } from "./endpoints"
import { query } from "./hook-factories"
import { tovFetch } from "./request"

const { key, methods, endpoint } = API_ENDPOINTS.DIRECTORY_SELECTOR.DirectorySelector

/** Looks a path up on the server's machine. What it found for the last one stays until the answer is there. */
export const useDirectorySelector = query("DIRECTORY_SELECTOR", "DirectorySelector")
    .sends<{ input: string }>(({ input }) => [input])
    .returns<DirectoryLookup>({ muteError: true, placeholderData: (previous) => previous })

/** What the server finds at a path now. Fields that show the path see it, too. */
export function lookUpDirectory(input: string): Promise<DirectoryLookup | null> {
    return queryClient.fetchQuery({
        queryKey: [key, input],
        queryFn: async () =>
            (await tovFetch<DirectoryLookup>({ endpoint, method: methods[0], data: { input } })) ?? null,
    })
}
