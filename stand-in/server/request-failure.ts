/** Thrown while a request is handled, to respond with this status and body. */
export class RequestFailure extends Error {
    constructor(
        readonly status: number,
        message: string,
        readonly body: unknown = { error: message },
    ) {
        super(message)
    }
}
