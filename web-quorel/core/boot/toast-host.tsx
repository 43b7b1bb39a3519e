import { Toaster, useSonner } from "sonner"
import { useEventListener } from "@/ui/foundation/use-event-listener"
import { MOST_TOASTS } from "../browser/toast"
import { useToastPlace } from "./use-toast-place"

/**
 * Sonner's own style sheet is stronger than any class, so every utility here is marked important. An open dialog takes
 * the pointer from everything else, and a press on a toast would fall through and close it.
 */
const TOAST =
    "pointer-events-auto! rounded-xl! border! not-data-type:bg-paper/85! not-data-type:text-foreground! shadow-float! backdrop-blur-md! gap-3! text-sm! font-sans!"
/** Sonner slides a toast in from above and out again, over the buttons there. In its place it only fades. */
const MOTION = "data-[mounted=false]:[--y:translateY(0)]! data-[removed=true]:data-[front=true]:[--y:translateY(0)]!"
const BUTTON = "rounded-md! px-3! h-7! text-xs! font-semibold!"

/** Below the title bar and a stream's card. */
const HIGHEST_PLACE =
    "var(--title-bar-height) + max(var(--film-buttons-height, 0px), var(--stream-status-height)) + 0.5rem"
/** They come and go with the pointer, so that a place among them would be free only by chance. */
const BELOW_FILM_BUTTONS =
    "over-film:[--film-buttons-height:5rem] in-[body:has(.z-full-player)]:[--film-buttons-height:5rem]"

const toneOf = (text: string, surface: string, description: string) => `${text} ${surface} ${description}`

export function ToastHost() {
    const { toasts } = useSonner()
    // Stacked, only the latest can be read.
    const hasError = toasts.some(({ type }) => type === "error")
    const top = `calc(${HIGHEST_PLACE} + ${useToastPlace(toasts)}px)`
    useEventListener("mouseover", letGoOfNewToast)
    // After a long press there is no click, and before a click there comes the pointer once more.
    useEventListener("pointerup", letGoOfToast)
    useEventListener("click", letGoOfToast)
    return (
        <Toaster
            theme="dark"
            position="top-right"
            offset={{ top }}
            mobileOffset={{ top }}
            expand={hasError}
            visibleToasts={hasError ? Number.POSITIVE_INFINITY : MOST_TOASTS}
            className={`z-message! ${BELOW_FILM_BUTTONS}`}
            toastOptions={{
                classNames: {
                    toast: `${TOAST} ${MOTION}`,
                    description: "text-xs! text-muted-highlight!",
                    actionButton: BUTTON,
                    cancelButton: BUTTON,
                    success: toneOf(
                        "text-green-300!",
                        "bg-green-950/85! border-green-400/25! ring-1 ring-green-500/10",
                        "[&_[data-description]]:text-green-200!",
                    ),
                    warning: toneOf(
                        "text-orange-300!",
                        "bg-orange-950/85! border-orange-400/25! ring-1 ring-orange-500/10",
                        "[&_[data-description]]:text-orange-200!",
                    ),
                    error: toneOf(
                        "text-red-300!",
                        "bg-red-950/85! border-red-400/25! ring-1 ring-red-500/10",
                        "[&_[data-description]]:text-red-200!",
                    ),
                    info: toneOf(
                        "text-blue-300!",
                        "bg-blue-950/85! border-blue-400/25! ring-1 ring-blue-500/10",
                        "[&_[data-description]]:text-blue-200!",
                    ),
                },
            }}
        />
    )
}

const TOASTER = "[data-sonner-toaster]"

/** No toast goes while the pointer is on one, and a finger that is lifted stays there for sonner. */
function letGoOfToast(event: Event): void {
    const { pointerType, target } = event as PointerEvent
    if (pointerType === "touch") endHover(target)
}

/** A toast may come under a pointer that rests. One that moves onto it says so right after this. */
function letGoOfNewToast({ target, relatedTarget }: MouseEvent): void {
    if (!(relatedTarget instanceof Element) || !relatedTarget.closest(TOASTER)) endHover(target)
}

function endHover(target: EventTarget | null): void {
    if (!(target instanceof Element) || !target.closest(TOASTER)) return
    target.dispatchEvent(new MouseEvent("mouseout", { bubbles: true }))
}
