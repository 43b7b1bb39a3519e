import { type KeyboardEvent, useLayoutEffect, useRef, useState } from "react"
import { flushSync } from "react-dom"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** Matches no item. With an empty value, cmdk would highlight its first item. */
const NOTHING = "nothing"

interface Highlight {
    inputId: string | undefined
    bestMatch: string
    highlighted: string
}

/**
 * Determines which item of a command menu is highlighted, so that Enter selects it. At first, this is the best match;
 * the user can move to another item. The highlight returns to the best match when the best match or `inputId` changes,
 * or when the highlighted item disappears. If `inputId` is undefined, nothing is highlighted until the user moves to an
 * item.
 *
 * The best match is the first enabled item without `data-only-by-hand`. If its group has a `data-best-item` attribute,
 * the item with this value is the best match instead.
 */
export function useCommandHighlight(inputId: string | undefined) {
    const [list, setList] = useState<HTMLElement | null>(null)
    const [{ highlighted }, setHighlight] = useState<Highlight>({ inputId, bestMatch: NOTHING, highlighted: NOTHING })

    const highlightBestMatch = useLatestCallback(() => {
        const bestMatch = (inputId !== undefined && findBestMatch(list)) || NOTHING
        setHighlight((current) => {
            const isSettled = current.inputId === inputId && current.bestMatch === bestMatch
            if (isSettled && (current.highlighted === bestMatch || isListed(list, current.highlighted))) return current
            list?.scrollTo({ top: 0 })
            return { inputId, bestMatch, highlighted: bestMatch }
        })
    })

    // biome-ignore lint/correctness/useExhaustiveDependencies: a new input may have the same list
    useLayoutEffect(highlightBestMatch, [inputId, list])

    useLayoutEffect(() => {
        // Update synchronously, before the new items are painted or a key is handled.
        const observer = new MutationObserver(() => flushSync(highlightBestMatch))
        if (list) {
            observer.observe(list, {
                subtree: true,
                childList: true,
                attributeFilter: ["data-value", "data-best-item", "aria-disabled"],
            })
        }
        return () => observer.disconnect()
    }, [list, highlightBestMatch])

    // Only accept changes that the user makes, because cmdk also changes the value when the highlighted item is
    // removed.
    const isUserMoving = useRef(false)
    return {
        commandProps: {
            value: highlighted,
            onValueChange: (value: string) => {
                if (isUserMoving.current) setHighlight((current) => ({ ...current, highlighted: value }))
            },
            onKeyDown: (event: KeyboardEvent) => {
                isUserMoving.current = event.ctrlKey || /^(Arrow|Home|End)/.test(event.key)
                // Ignore repeated Enter events, otherwise holding the key would also select the first item of the next
                // list.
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

function findBestMatch(list: HTMLElement | null): string | undefined {
    const first = list?.querySelector<HTMLElement>("[cmdk-item]:not([aria-disabled=true], [data-only-by-hand])")
    return first?.closest<HTMLElement>("[data-best-item]")?.dataset.bestItem ?? first?.dataset.value
}

function isListed(list: HTMLElement | null, value: string): boolean {
    const items = list?.querySelectorAll<HTMLElement>("[cmdk-item]") ?? []
    return [...items].some((item) => item.dataset.value === value)
}
