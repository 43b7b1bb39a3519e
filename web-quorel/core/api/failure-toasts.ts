import { createLogger } from "../browser/logger"
import { toast } from "../browser/toast"
import { describeRequestError, FailedRequest, ImpossibleChange, isAuthFailure } from "./request-errors"

const logger = createLogger("Request")

const reportedErrors = new WeakSet<Error>()

/** Tells the user of a failure once, however many components read the query and however many queries fail alike. */
export function reportFailedQuery(error: Error): void {
    if (reportedErrors.has(error)) return
    reportedErrors.add(error)
    const text = describeFailure(error)
    if (text && !isDisabledFeature(text)) toast.error(text, { id: text })
}

/** For one that is no news to the user. */
export function passOverFailedQuery(error: Error): void {
    reportedErrors.add(error)
}

/** Failures that are alike share a toast, those of queries included. */
export function reportFailedMutation(error: Error): void {
    const text = describeFailure(error)
    if (isDisabledFeature(text)) warnOfDisabledFeature()
    else if (text) toast.error(text, { id: text })
}

export function warnOfDisabledFeature(): void {
    toast.warning("This feature is disabled")
}

/** An authentication failure says nothing: the request has already led to the password page. */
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
