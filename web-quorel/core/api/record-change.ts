import { type MutationKey, useMutation, useMutationState } from "@tanstack/react-query"
import { reportFailedMutation } from "./failure-toasts"
import type { Operation } from "./operation-mutation"
import { tovFetch } from "./request"
import { inOrder, type SuccessStep } from "./success-steps"

interface RecordChangeOptions<Change, Body> {
    /** Names the record. Its changes go one after another, since each starts from what the one before has left. */
    record: string
    /** What the change is about; it follows the operation in the mutation's key. */
    about?: readonly unknown[]
    /** Lays the change over what the server has now. Without a result, nothing is sent. */
    build: (change: Change) => Promise<Body | undefined>
    /** They get what was sent. */
    onSuccess: SuccessStep<Body, Change>[]
}

/**
 * For an operation that replaces a whole record: `mutate` takes the change alone, and so undoes nothing that another
 * device has saved.
 */
export function useRecordChange<Change, Body>(
    { key, methods, endpoint }: Operation,
    { record, about = [], build, onSuccess }: RecordChangeOptions<Change, Body>,
) {
    return useMutation({
        mutationKey: [key, ...about],
        scope: { id: record },
        mutationFn: async (change: Change) => {
            const data = await build(change)
            if (data) await tovFetch({ endpoint, method: methods[0], data })
            return data
        },
        onError: reportFailedMutation,
        onSuccess: inOrder(...onSuccess),
    })
}

/** What was changed and is still on its way. A screen lays it over what the server has, and so drops what is refused. */
export function useChangesUnderWay<Change>(mutationKey: MutationKey): Change[] {
    return useMutationState({
        filters: { mutationKey, status: "pending" },
        select: ({ state }) => state.variables as Change,
    })
}
