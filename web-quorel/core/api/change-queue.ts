const lastAnswers = new Map<string, Promise<unknown>>()

/** Sends a record's changes one after another. Each starts from what the one before has left, however that went. */
export function sendInTurn<Answer>(record: string, send: () => Promise<Answer>): Promise<Answer> {
    const answer = (lastAnswers.get(record) ?? Promise.resolve()).then(send, send)
    lastAnswers.set(record, answer)
    return answer
}
