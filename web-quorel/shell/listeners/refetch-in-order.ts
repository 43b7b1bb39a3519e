import { queryClient } from "@/core/state/query-client"

/** For a push event: loads again what it made out of date, each result before the next request. */
export function refetchInOrder(...operations: { readonly key: string }[]): () => Promise<void> {
    return async () => {
        for (const { key } of operations) await queryClient.invalidateQueries({ queryKey: [key] })
    }
}
