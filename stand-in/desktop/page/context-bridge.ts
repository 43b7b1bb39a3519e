export const contextBridge = {
    /** Exposes a frozen copy, so that the page can't modify the preload script's own object. */
    exposeInMainWorld(name: string, api: unknown) {
        if (name in window)
            throw new Error(`Cannot bind an API on top of an existing property on the window object: ${name}`)
        Object.defineProperty(window, name, { value: copy(api), enumerable: true })
    },
}

type AnyFunction = (...args: unknown[]) => unknown

function copy(value: unknown): unknown {
    if (typeof value === "function") {
        return (...args: unknown[]) => copy((value as AnyFunction)(...args.map(copy)))
    }
    if (value instanceof Promise) {
        return value.then(copy, (error) => {
            throw new Error(error instanceof Error ? error.message : String(error))
        })
    }
    if (Array.isArray(value)) return Object.freeze(value.map(copy))
    if (isPlainRecord(value)) {
        return Object.freeze(Object.fromEntries(Object.entries(value).map(([name, member]) => [name, copy(member)])))
    }
    return structuredClone(value)
}

const isPlainRecord = (value: unknown): value is Record<string, unknown> =>
    typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype
