/** Thrown while a request is answered: the client gets the status and the body. */
export class RequestFailure extends Error {
    constructor(
        readonly status: number,
        message: string,
        readonly body: unknown = { error: message },
    ) {
        super(message)
    }
}
