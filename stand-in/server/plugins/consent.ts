import { randomUUID } from "node:crypto"
import type { ExtensionPrompt } from "@/core/records/extension-prompt"
import type { ClientEvents } from "@/core/socket/socket-events"
import type { MessageCall } from "../operation"

type PromptCall = Pick<MessageCall, "state" | "push">

/** Questions that the user hasn't answered, by ID. */
const openQuestions = () => new Map<string, { prompt: ExtensionPrompt; settle: (isAllowed: boolean) => void }>()

export function askForConsent({ state, push }: PromptCall, question: ExtensionPrompt) {
    const id = randomUUID()
    const prompt = { ...question, id }
    const questions = state.get(openQuestions)
    const answer = new Promise<boolean>((settle) => questions.set(id, { prompt, settle }))
    push("extension-prompt", prompt)
    return {
        answer,
        withdraw() {
            if (questions.delete(id)) push("extension-prompt", { id, expired: true })
        },
    }
}

/** Sends the open questions again, because a reloaded page has lost them. */
export function repeatQuestions({ state, push }: PromptCall) {
    for (const { prompt } of state.get(openQuestions).values()) push("extension-prompt", prompt)
}

export function settleQuestion({ state }: PromptCall, { id, allowed }: ClientEvents["extension-prompt-response"]) {
    const questions = state.get(openQuestions)
    questions.get(id)?.settle(allowed)
    questions.delete(id)
}
