import { atom, type createStore, type Getter } from "jotai"

export type Store = ReturnType<typeof createStore>

/**
 * Runs `effect` immediately and whenever a value from `read` changes. `effect` may return a cleanup function. Returns a
 * function that stops watching.
 */
export function watchAtoms<Values extends unknown[] | []>(
    store: Store,
    read: (get: Getter) => Values,
    effect: (values: Values) => (() => void) | undefined,
): () => void {
    const values = atom(read)
    let last: Values | undefined
    let undo: (() => void) | undefined
    const run = () => {
        const next = store.get(values)
        if (last && next.every((value, index) => Object.is(value, last?.[index]))) return
        last = next
        undo?.()
        undo = effect(next)
    }
    const unsubscribe = store.sub(values, run)
    run()
    return () => {
        unsubscribe()
        undo?.()
        undo = undefined
    }
}
