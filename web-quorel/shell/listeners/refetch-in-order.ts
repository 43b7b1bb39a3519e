import { inOrder, type SuccessStep } from "@/core/api/success-steps"

/** For a push event: loads again what it made out of date, each result before the next request. */
export function refetchInOrder(...steps: SuccessStep[]): () => Promise<void> {
    const runSteps = inOrder(...steps)
    return async () => {
        await runSteps(undefined, undefined)
    }
}
