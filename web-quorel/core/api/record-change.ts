import { type MutationKey, useMutation, useMutationState } from "@tanstack/react-query"
import isEqual from "fast-deep-equal"
import { sendInTurn } from "./change-queue"
import { reportFailedMutation } from "./failure-toasts"
import type { Operation } from "./operation-mutation"
import { tovFetch } from "./request"
import { ImpossibleChange } from "./request-errors"
import { inOrder, inParallel, type SuccessStep } from "./success-steps"

interface RecordChangeOptions<Change, Body, Reply> {
    /** Name of the changed record. Changes to the same record are sent one after another. */
    record: string
    /** Values that become part of the mutation key, such as a media ID. */
    about?: readonly unknown[]
    /**
     * Returns the request body, usually by merging the change into the server's current record. If the result is
     * undefined, the change isn't necessary and isn't sent.
     */
    build: (change: Change) => Body | undefined | Promise<Body | undefined>
    /** Called when a request has finished or failed, before the next change is built. */
    onAnswer?: () => void
    /** Replaces the toasts for failures. */
    onError?: (error: Error) => unknown
    /** Called with the response and the request body. */
    onSuccess?: SuccessStep<Reply, Body>[]
    /**
     * These refetches also run if the change failed or wasn't necessary, because the page may still show outdated data.
     * The mutation is pending until they finish, but the next change doesn't wait for them.
     */
    refetches?: SuccessStep[]
}

/**
 * Creates a mutation that takes only a change. `build` usually merges the change into the server's current record, so
 * that the mutation doesn't overwrite what other devices have saved.
 */
export function useRecordChange<Change, Body, Reply = unknown>(
    { key, methods, endpoint }: Operation,
    {
        record,
        about = [],
        build,
        onAnswer,
        onError = reportFailedMutation,
        onSuccess = [],
        refetches = [],
    }: RecordChangeOptions<Change, Body, Reply>,
) {
    return useMutation({
        mutationKey: [key, ...about],
        mutationFn: (change: Change) =>
            sendInTurn(record, async () => {
                const sent = await build(change)
                const answer = sent && tovFetch<Reply>({ endpoint, method: methods[0], data: sent }).finally(onAnswer)
                return sent && { sent, reply: await answer }
            }),
        onError,
        onSuccess: (done) => done && inOrder(...onSuccess)(done.reply, done.sent),
        onSettled: () => inParallel(...refetches)(undefined, undefined),
    })
}

/** Returns the members of `after` that differ from those in `before`. A list counts as a single value. */
export function pickChanges<Values extends object>(before: Partial<Values>, after: Values): Partial<Values> {
    const isChanged = ([name, value]: [string, unknown]) => !isEqual(value, before[name as keyof Values])
    return Object.fromEntries(Object.entries(after).filter(isChanged)) as Partial<Values>
}

/** Returns the stored record. If it's missing, throws an error whose message is shown to the user. */
export function requireRecord<Stored>(
    stored: Stored | null | undefined,
    complaint = "The stored settings could not be read",
): Stored {
    if (stored === null || stored === undefined) throw new ImpossibleChange(complaint)
    return stored
}

/**
 * Returns the changes whose mutations are still pending. Screens can show these changes before the server has
 * responded. Rejected changes then disappear automatically.
 */
export function usePendingChanges<Change>(mutationKey: MutationKey): Change[] {
    return useMutationState({
        filters: { mutationKey, status: "pending" },
        select: ({ state }) => state.variables as Change,
    })
}
