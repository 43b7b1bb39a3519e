import { createLogger } from "../browser/logger"
import { toast } from "../browser/toast"
import { describeRequestError, FailedRequest, ImpossibleChange, isAuthFailure } from "./request-errors"

const logger = createLogger("Request")

const reportedErrors = new WeakSet<Error>()

/**
 * Shows a toast for a failed query, with a few exceptions such as disabled features. There is only one toast if several
 * components use the query, or if several queries fail with the same message.
 */
export function reportFailedQuery(error: Error): void {
    if (reportedErrors.has(error)) return
    reportedErrors.add(error)
    const text = describeFailure(error)
    if (text && !isDisabledFeature(text)) toast.error(text, { id: text })
}

/** Prevents the toast for a failure that the user has already been notified of. */
export function suppressFailureToast(error: Error): void {
    reportedErrors.add(error)
}

/**
 * Shows a toast for a failed mutation, with a few exceptions such as authentication failures. Mutations and queries
 * that fail with the same message share one toast.
 */
export function reportFailedMutation(error: Error): void {
    const text = describeFailure(error)
    if (isDisabledFeature(text)) warnOfDisabledFeature()
    else if (text) toast.error(text, { id: text })
}

export function warnOfDisabledFeature(): void {
    toast.warning("This feature is disabled")
}

/** Returns an empty string for authentication failures, because the request has already opened the password page. */
function describeFailure(error: Error): string {
    if (error instanceof ImpossibleChange) return error.message
    const { status, body } = error instanceof FailedRequest ? error : {}
    if (isAuthFailure(status, body)) return ""
    logger.error("Request failed", error)
    return describeRequestError(body)
}

function isDisabledFeature(text: string): boolean {
    return text.includes("feature disabled")
}
