const lastAnswers = new Map<string, Promise<unknown>>()

/**
 * Sends changes to a record one after another, so that each can be based on the result of the previous one. A failed
 * change doesn't prevent later ones.
 */
export function sendInTurn<Answer>(record: string, send: () => Promise<Answer>): Promise<Answer> {
    const answer = (lastAnswers.get(record) ?? Promise.resolve()).then(send, send)
    lastAnswers.set(record, answer)
    return answer
}
