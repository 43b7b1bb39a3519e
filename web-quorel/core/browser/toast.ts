import { atom } from "jotai"
import type { toast as sonnerToast } from "sonner"
import { appStore } from "../state/app-store"

/** Whether there has been a toast. What shows them loads with the first one. */
export const toastsDueAtom = atom(false)

type Kind = "message" | "success" | "info" | "warning" | "error" | "promise"

function toastOf<Name extends Kind>(kind: Name) {
    return (...toast: Parameters<(typeof sonnerToast)[Name]>): unknown => {
        appStore.set(toastsDueAtom, true)
        return import("sonner").then((sonner) => Reflect.apply(sonner.toast[kind], undefined, toast))
    }
}

/** A short notice at the edge of the page. */
export const toast = Object.assign(toastOf("message"), {
    success: toastOf("success"),
    info: toastOf("info"),
    warning: toastOf("warning"),
    error: toastOf("error"),
    promise: toastOf("promise"),
})
