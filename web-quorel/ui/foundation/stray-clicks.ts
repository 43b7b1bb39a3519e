/** Elements that can respond to a click, or contain what responds. */
const CONTROLS = "a, button, label, [role]:not([role=img]), [tabindex]"

/** Panels that fade out after their last click. */
const CLOSING_PANELS = "[role=dialog][data-state=closed], [role=menu][data-state=closed]"

/** Open lists, menus and popovers. A click outside usually only closes them. */
const OPEN_LISTS = "[data-radix-popper-content-wrapper] > [data-state=open]"

const FIRST = { capture: true }

let strayPress: PointerEvent | undefined

/**
 * Many users double-click everything. If the first click changes what is under the pointer, this ignores the second one.
 * Otherwise, it would, for example, remove the next row of a list, confirm a question that has just appeared, or deselect
 * what the first click has selected. Further clicks count, so that users can quickly remove several rows.
 *
 * A button's action counts as changed if its text changes. Set `data-action` where that is wrong: to a constant if the
 * text shows the current choice and each click selects the next one, or to the step on a "Next" button.
 *
 * Also ignores clicks in a closing panel, which would repeat the action that has closed the panel.
 */
export function ignoreStrayClicks(): void {
    let lastPress: PointerEvent | undefined
    let isOutsideList = false
    /** Undefined if the last press only closed a list or activated the window. The next one then always counts. */
    let pressed: Element | null | undefined
    let look = ""

    window.addEventListener(
        "pointerdown",
        (press) => {
            lastPress = press
            const list = document.querySelector(OPEN_LISTS)
            const control = (press.target as Element).closest(CONTROLS)
            // In full screen, the player contains the lists.
            isOutsideList = !!list && (!control || control.contains(list))
        },
        FIRST,
    )
    window.addEventListener(
        "mousedown",
        (press) => {
            const control = (press.target as Element).closest<HTMLElement>(CONTROLS)
            const newLook = describe(control)
            if (press.detail === 2 && pressed !== undefined && (control !== pressed || newLook !== look)) {
                strayPress = lastPress
                ignore(press)
            }
            pressed = isOutsideList ? undefined : control
            look = newLook
        },
        FIRST,
    )
    // On macOS, the page doesn't receive the click that activates its window.
    window.addEventListener("blur", () => {
        pressed = undefined
    })
    window.addEventListener(
        "click",
        (click) => {
            // Enter, Space and scripts also cause clicks, but their detail is 0.
            const isStray = click.detail > 0 && !!lastPress && isStrayPress(lastPress)
            if (isStray || (click.target as Element).closest(CLOSING_PANELS)) ignore(click)
        },
        FIRST,
    )
}

/** Whether this press was ignored as the second one of a double click. */
export function isStrayPress(press: PointerEvent): boolean {
    return press === strayPress
}

/** Returns what changes if a button gets another action, such as "Stop" instead of "Start". */
function describe(control: HTMLElement | null): string {
    if (!control?.matches("button, [aria-pressed]")) return ""
    // Labels of buttons with text only add details, such as the direction of a sorting.
    const { action = control.textContent || control.ariaLabel } = control.dataset
    return [action, control.ariaExpanded, control.ariaPressed].join()
}

function ignore(event: Event): void {
    event.preventDefault()
    event.stopPropagation()
}
