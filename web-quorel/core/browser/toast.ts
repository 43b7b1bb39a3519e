import { atom } from "jotai"
import type { ExternalToast } from "sonner"
import { appStore } from "../state/app-store"
import { createLogger } from "./logger"
import { generateUuidV4 } from "./uuid"

const log = createLogger("Toasts")

/**
 * Changes with each delivery: what shows toasts loads with the first change, and after an error comes back with the
 * next.
 */
export const toastDeliveriesAtom = atom(0)

/** Beside those that stay until they are closed. */
export const MOST_TOASTS = 4

/** How long a toast takes to fade away. */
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

/** What the server or an error says may be anything: only text is shown. */
function show(kind: Toast["kind"], text: unknown, options?: ExternalToast): void {
    if (typeof text !== "string" || !text.trim()) return
    waiting = keepLatest([...waiting, { id: options?.id || generateUuidV4(), kind, text, options }])
    if (isDelivering) return
    isDelivering = true
    appStore.set(toastDeliveriesAtom, (count) => count + 1)
    deliver()
        .catch((error: unknown) => log.error("Failed to load what shows toasts", error))
        .finally(() => {
            isDelivering = false
        })
}

/** Each toast on the page makes the next one dearer: a flood of them reaches it in portions. */
async function deliver(): Promise<void> {
    const { toast: sonner } = await import("sonner")
    while (waiting.length > 0) {
        // A hidden page has no frames: it gets the latest toasts once it is seen.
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

/** One of each id. Those that stay until they are closed take no room, and errors go last. */
function keepLatest(toasts: Toast[]): Toast[] {
    const single = toasts.filter(({ id }, index) => toasts.findLastIndex((toast) => toast.id === id) === index)
    const passing = single.filter(({ options }) => options?.duration !== Number.POSITIVE_INFINITY)
    const surplus = passing
        .toSorted((one, other) => Number(one.kind === "error") - Number(other.kind === "error"))
        .slice(0, -MOST_TOASTS)
    return single.filter((toast) => !surplus.includes(toast))
}

const showAs = (kind: Toast["kind"]) => (text: unknown, options?: ExternalToast) => show(kind, text, options)

/** A short notice at the edge of the page. */
export const toast = Object.assign(showAs("message"), {
    success: showAs("success"),
    info: showAs("info"),
    warning: showAs("warning"),
    error: showAs("error"),
    /** Says how something goes and then, in the same place, how it has ended. */
    promise(promise: Promise<unknown>, texts: { loading: string; success: string; error: string }): void {
        const id = generateUuidV4()
        show("loading", texts.loading, { id })
        promise.then(
            () => show("success", texts.success, { id }),
            () => show("error", texts.error, { id }),
        )
    },
})
