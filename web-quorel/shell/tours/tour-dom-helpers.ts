export function pause(milliseconds: number): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, milliseconds))
}

/** Resolves to the first matching element as soon as it exists, or to null after the timeout. */
function waitForMatch(selector: string, timeout: number, changes?: MutationObserverInit): Promise<Element | null> {
    const find = () => document.querySelector(selector)
    const present = find()
    if (present) return Promise.resolve(present)

    return new Promise((resolve) => {
        const finish = (match: Element | null) => {
            observer.disconnect()
            clearTimeout(timer)
            resolve(match)
        }
        const observer = new MutationObserver(() => {
            const match = find()
            if (match) finish(match)
        })
        const timer = setTimeout(() => finish(find()), timeout)
        observer.observe(document.body, { childList: true, subtree: true, ...changes })
    })
}

/** Like `waitForMatch`, but also detects existing elements that start to match when their attributes change. */
export function waitForTarget(selector: string, timeout: number): Promise<Element | null> {
    return waitForMatch(selector, timeout, { attributes: true })
}

function click(selector: string, time = 100): Promise<void> {
    document.querySelector<HTMLElement>(selector)?.click()
    return pause(time)
}

/** Helpers for the `prepare` functions of steps. They ignore missing elements. */
export const TOUR_DOM_HELPERS = {
    click,
    openPopover: (selector: string, time = 200) => click(selector, time),
    closePopover(selector: string, time = 150): Promise<void> {
        document.querySelector(selector)?.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }))
        return pause(time)
    },
    waitForSelector: (selector: string, timeout = 3000) => waitForMatch(selector, timeout),
}
