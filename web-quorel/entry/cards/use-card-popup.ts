import { type FocusEvent, type PointerEvent, startTransition, useEffect, useRef, useState } from "react"
import { runAfterScrolling } from "@/core/browser/page-scrolling"
import { isOnCard } from "@/entry/cards/use-card-menu"

const CLOSING_DELAY = 35
/** Time in ms until a closing menu has faded out and returned the focus. */
const MENU_CLOSING_TIME = 250

const MENU_TRIGGER = "[data-media-entry-card-menu-trigger]"

/** Matches a card that is hovered, focused by keyboard, or has an open menu. */
const IN_USE = [":hover", ":has(:focus-visible)", `:has(${MENU_TRIGGER}[data-state='open'])`].join()

/** Opens a card's popup on hover and on keyboard focus, but not on touch. */
export function useCardPopup(onHover: () => void) {
    const [isOpen, setOpen] = useState(false)
    /** Cancels the popup's pending opening or closing. */
    const cancel = useRef<() => void>(undefined)
    useEffect(() => () => cancel.current?.(), [])

    function open() {
        cancel.current?.()
        // Use a transition, so that the card needs no placeholder while the popup's code loads for the first time.
        startTransition(() => setOpen(true))
    }

    /** Opens the popup once the page isn't scrolling, because scrolling also moves cards under the pointer. */
    function hover() {
        cancel.current?.()
        cancel.current = runAfterScrolling(() => {
            open()
            onHover()
        })
    }

    function closeUnlessInUse(card: HTMLElement, delay = CLOSING_DELAY) {
        cancel.current?.()
        const timer = setTimeout(() => {
            if (card.matches(IN_USE)) closeUnlessInUse(card, MENU_CLOSING_TIME)
            else setOpen(false)
        }, delay)
        cancel.current = () => clearTimeout(timer)
    }

    return {
        isOpen,
        cardProps: {
            onPointerEnter: (event: PointerEvent<HTMLElement>) => {
                if (event.pointerType !== "touch") hover()
            },
            onPointerLeave: (event: PointerEvent<HTMLElement>) => closeUnlessInUse(event.currentTarget),
            onFocus: (event: FocusEvent<HTMLElement>) => {
                if (isOnCard(event) && event.target.matches(":focus-visible")) open()
            },
            onBlur: (event: FocusEvent<HTMLElement>) => closeUnlessInUse(event.currentTarget),
        },
    }
}
