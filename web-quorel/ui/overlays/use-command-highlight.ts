import { type KeyboardEvent, useLayoutEffect, useRef, useState } from "react"
import { flushSync } from "react-dom"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** The menu takes an empty value for a wish to have its first item highlighted. */
const NOTHING = "nothing"

interface Highlight {
    question: string | undefined
    /** The item that answers it best. */
    answer: string
    highlighted: string
}

/**
 * Which item of a command menu Enter takes: the best answer to the question, or the item to which the user has gone
 * since. Another question or another best answer sets it back; the same items drawn anew don't. Without a question,
 * nothing is highlighted until the user goes to it.
 *
 * An item with `data-only-by-hand` is no answer. In a group with `data-best-item`, that item is the best one.
 */
export function useCommandHighlight(question: string | undefined) {
    const [list, setList] = useState<HTMLElement | null>(null)
    const [{ highlighted }, setHighlight] = useState<Highlight>({ question, answer: NOTHING, highlighted: NOTHING })

    const answerQuestion = useLatestCallback(() => {
        const answer = (question !== undefined && findAnswer(list)) || NOTHING
        setHighlight((current) => {
            const isSettled = current.question === question && current.answer === answer
            if (isSettled && (current.highlighted === answer || isListed(list, current.highlighted))) return current
            list?.scrollTo({ top: 0 })
            return { question, answer, highlighted: answer }
        })
    })

    // biome-ignore lint/correctness/useExhaustiveDependencies: another question may have the same list
    useLayoutEffect(answerQuestion, [question, list])

    useLayoutEffect(() => {
        // Before the changed list is seen, or a key can reach it.
        const observer = new MutationObserver(() => flushSync(answerQuestion))
        if (list) {
            observer.observe(list, {
                subtree: true,
                childList: true,
                attributeFilter: ["data-value", "data-best-item", "aria-disabled"],
            })
        }
        return () => observer.disconnect()
    }, [list, answerQuestion])

    // The menu also moves on by itself when the highlighted item goes. That is for the question to decide.
    const isUserMoving = useRef(false)
    return {
        commandProps: {
            value: highlighted,
            onValueChange: (value: string) => {
                if (isUserMoving.current) setHighlight((current) => ({ ...current, highlighted: value }))
            },
            onKeyDown: (event: KeyboardEvent) => {
                isUserMoving.current = event.ctrlKey || /^(Arrow|Home|End)/.test(event.key)
                // An Enter that is still held would also take the first item of the next list.
                if (event.key === "Enter" && event.repeat) event.preventDefault()
            },
        },
        listProps: {
            ref: setList,
            onPointerMoveCapture: () => {
                isUserMoving.current = true
            },
            onPointerMove: () => {
                isUserMoving.current = false
            },
        },
    }
}

function findAnswer(list: HTMLElement | null): string | undefined {
    const first = list?.querySelector<HTMLElement>("[cmdk-item]:not([aria-disabled=true], [data-only-by-hand])")
    return first?.closest<HTMLElement>("[data-best-item]")?.dataset.bestItem ?? first?.dataset.value
}

function isListed(list: HTMLElement | null, value: string): boolean {
    const items = list?.querySelectorAll<HTMLElement>("[cmdk-item]") ?? []
    return [...items].some((item) => item.dataset.value === value)
}
