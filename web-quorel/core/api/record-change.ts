import { type MutationKey, useMutation, useMutationState } from "@tanstack/react-query"
import isEqual from "fast-deep-equal"
import { sendInTurn } from "./change-queue"
import { reportFailedMutation } from "./failure-toasts"
import type { Operation } from "./operation-mutation"
import { tovFetch } from "./request"
import { ImpossibleChange } from "./request-errors"
import { atOnce, inOrder, type SuccessStep } from "./success-steps"

interface RecordChangeOptions<Change, Body, Reply> {
    /** Names the record, whose changes are sent one after another. */
    record: string
    /** What the change is about; it follows the operation in the mutation's key. */
    about?: readonly unknown[]
    /** Lays the change over what the server has now. Without a result, nothing is left to do, and nothing is sent. */
    build: (change: Change) => Body | undefined | Promise<Body | undefined>
    /** Follows the server's answer, a refusal, too, before the next change is built. */
    onAnswer?: () => void
    /** Takes the place of the toasts for failures. */
    onError?: (error: Error) => unknown
    /** They get the reply and what was sent. */
    onSuccess?: SuccessStep<Reply, Body>[]
    /**
     * The change is under way until they end, but the next one doesn't wait for them. They follow a failure, too, and
     * where nothing was sent: another device has made the change, and this page doesn't show it yet.
     */
    refetches?: SuccessStep[]
}

/**
 * For an operation that replaces a whole record: `mutate` takes the change alone, and so undoes nothing that another
 * device has saved.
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
        onSettled: () => atOnce(...refetches)(undefined, undefined),
    })
}

/** Of a form's values, those that differ from the ones it began with. A list counts as a whole. */
export function pickChanges<Values extends object>(before: Partial<Values>, after: Values): Partial<Values> {
    const isChanged = ([name, value]: [string, unknown]) => !isEqual(value, before[name as keyof Values])
    return Object.fromEntries(Object.entries(after).filter(isChanged)) as Partial<Values>
}

/** What a change is laid over. Without it there is nothing to change, and the user is told so. */
export function requireRecord<Stored>(
    stored: Stored | null | undefined,
    complaint = "The stored settings could not be read",
): Stored {
    if (stored === null || stored === undefined) throw new ImpossibleChange(complaint)
    return stored
}

/** What was changed and is still on its way. A screen lays it over what the server has, and so drops what is refused. */
export function useChangesUnderWay<Change>(mutationKey: MutationKey): Change[] {
    return useMutationState({
        filters: { mutationKey, status: "pending" },
        select: ({ state }) => state.variables as Change,
    })
}
