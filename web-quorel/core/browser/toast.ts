import { atom } from "jotai"
import type { ExternalToast } from "sonner"
import { appStore } from "../state/app-store"
import { createLogger } from "./logger"
import { generateUuidV4 } from "./uuid"

const log = createLogger("Toasts")

/** Increase this counter to mount the component that shows toasts if it hasn't loaded yet or has thrown an error. */
export const toastDeliveriesAtom = atom(0)

/** Maximum number of visible toasts, not counting those that stay until the user closes them. */
export const MAX_TOASTS = 4

/** Time in ms until a dismissed toast has disappeared. */
const FADING_TIME = 250

interface Toast {
    id: string | number
    kind: "message" | "success" | "info" | "warning" | "error" | "loading"
    text: string
    options?: ExternalToast
}

let waiting: Toast[] = []
let shown: Toast[] = []
let isDelivering = false

/** Ignores everything but text, because messages from the server or from an error can have any type. */
function show(kind: Toast["kind"], text: unknown, options?: ExternalToast): void {
    if (typeof text !== "string" || !text.trim()) return
    waiting = keepLatest([...waiting, { id: options?.id || generateUuidV4(), kind, text, options }])
    if (isDelivering) return
    isDelivering = true
    appStore.set(toastDeliveriesAtom, (count) => count + 1)
    deliver()
        .catch((error: unknown) => log.error("Failed to show toasts", error))
        .finally(() => {
            isDelivering = false
        })
}

/**
 * Adds the waiting toasts to the page in batches, and removes old ones. The more toasts are on the page, the longer it
 * takes to add another one.
 */
async function deliver(): Promise<void> {
    const { toast: sonner } = await import("sonner")
    while (waiting.length > 0) {
        // If the page is hidden, this waits until it's visible again. By then, `waiting` contains only the latest
        // toasts.
        await new Promise(requestAnimationFrame)
        const open = sonner.getToasts().map(({ id }) => id)
        const known = shown.filter(({ id }) => open.includes(id))
        shown = keepLatest([...known, ...waiting])
        for (const { id, kind, text, options } of shown.filter((toast) => waiting.includes(toast))) {
            sonner[kind](text, { ...options, id })
        }
        waiting = []
        const surplus = open.filter((id) => !shown.some((toast) => toast.id === id))
        for (const id of surplus) sonner.dismiss(id)
        if (surplus.length > 0) await new Promise((resolve) => setTimeout(resolve, FADING_TIME))
    }
}

/**
 * Removes toasts that a newer one with the same ID replaces, and the oldest ones beyond `MAX_TOASTS`, errors last.
 * Toasts that stay until the user closes them don't count.
 */
function keepLatest(toasts: Toast[]): Toast[] {
    const single = toasts.filter(({ id }, index) => toasts.findLastIndex((toast) => toast.id === id) === index)
    const temporary = single.filter(({ options }) => options?.duration !== Number.POSITIVE_INFINITY)
    const surplus = temporary
        .toSorted((one, other) => Number(one.kind === "error") - Number(other.kind === "error"))
        .slice(0, -MAX_TOASTS)
    return single.filter((toast) => !surplus.includes(toast))
}

const showAs = (kind: Toast["kind"]) => (text: unknown, options?: ExternalToast) => show(kind, text, options)

export const toast = Object.assign(showAs("message"), {
    success: showAs("success"),
    info: showAs("info"),
    warning: showAs("warning"),
    error: showAs("error"),
    /** Shows a loading message, and replaces it with the success or error message when the promise settles. */
    promise(promise: Promise<unknown>, texts: { loading: string; success: string; error: string }): void {
        const id = generateUuidV4()
        show("loading", texts.loading, { id })
        promise.then(
            () => show("success", texts.success, { id }),
            () => show("error", texts.error, { id }),
        )
    },
})
