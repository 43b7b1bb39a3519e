import { queryClient } from "@/core/state/query-client"

/** Returns a function that refetches the operations one after the other. */
export function refetchInOrder(...operations: { readonly key: string }[]): () => Promise<void> {
    return async () => {
        for (const { key } of operations) await queryClient.invalidateQueries({ queryKey: [key] })
    }
}
