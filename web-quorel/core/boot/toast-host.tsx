import { createPortal } from "react-dom"
import { Toaster, useSonner } from "sonner"
import { useEventListener } from "@/ui/foundation/use-event-listener"
import { MAX_TOASTS } from "../browser/toast"
import { useToastOffset } from "./use-toast-offset"

/**
 * Sonner's style sheet overrides utilities that aren't marked as important. Toasts must accept pointer events, because
 * an open dialog disables them for the rest of the page. Otherwise, a click on a toast would close the dialog.
 */
const TOAST =
    "pointer-events-auto! rounded-xl! border! not-data-type:bg-paper/85! not-data-type:text-foreground! shadow-float! backdrop-blur-md! gap-3! text-sm! font-sans!"
/** The front toast fades in and out in place, because sonner would slide it over the buttons above. */
const MOTION = "data-[mounted=false]:[--y:translateY(0)]! data-[removed=true]:data-[front=true]:[--y:translateY(0)]!"
const BUTTON = "rounded-md! px-3! h-7! text-xs! font-semibold!"

/** Highest position of toasts: below the title bar, the player's buttons and the card that shows a stream's status. */
const HIGHEST_POSITION =
    "var(--title-bar-height) + max(var(--film-buttons-height, 0px), var(--stream-status-height)) + 0.5rem"
/** Keeps toasts below the player's buttons, even while the buttons are hidden, because they can appear at any time. */
const BELOW_VIDEO_BUTTONS =
    "over-film:[--film-buttons-height:5rem] in-[body:has(.z-full-player)]:[--film-buttons-height:5rem]"

const toneOf = (text: string, surface: string, description: string) => `${text} ${surface} ${description}`

export function ToastHost() {
    const { toasts } = useSonner()
    // Only the latest toast in a stack can be read, so expand the stack if it contains an error.
    const hasError = toasts.some(({ type }) => type === "error")
    const top = `calc(${HIGHEST_POSITION} + ${useToastOffset(toasts)}px)`
    useEventListener("mouseover", endHoverOnNewToast)
    // `pointerup` handles long presses, which trigger no click. `click` handles taps: after `pointerup`, the browser
    // emulates mouse events, which start the hover state again.
    useEventListener("pointerup", endHoverAfterTouch)
    useEventListener("click", endHoverAfterTouch)
    // Render into `body`, because this component may mount while an open dialog hides `#root` from screen readers.
    return createPortal(
        <Toaster
            theme="dark"
            position="top-right"
            offset={{ top }}
            mobileOffset={{ top }}
            expand={hasError}
            visibleToasts={hasError ? Number.POSITIVE_INFINITY : MAX_TOASTS}
            className={`z-message! ${BELOW_VIDEO_BUTTONS}`}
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
        />,
        document.body,
    )
}

const TOASTER = "[data-sonner-toaster]"

/**
 * Ends the hover state when a finger is lifted. Sonner doesn't notice this, and closes no toasts while one is hovered.
 */
function endHoverAfterTouch(event: Event): void {
    const { pointerType, target } = event as PointerEvent
    if (pointerType === "touch") endHover(target)
}

/**
 * Ends the hover state if a toast appears under a resting pointer. If the pointer is moving, the following `mousemove`
 * event starts the hover state again.
 */
function endHoverOnNewToast({ target, relatedTarget }: MouseEvent): void {
    if (!(relatedTarget instanceof Element) || !relatedTarget.closest(TOASTER)) endHover(target)
}

function endHover(target: EventTarget | null): void {
    if (!(target instanceof Element) || !target.closest(TOASTER)) return
    target.dispatchEvent(new MouseEvent("mouseout", { bubbles: true }))
}
