import { type FocusEvent, type PointerEvent, startTransition, useEffect, useRef, useState } from "react"
import { whenPageRests } from "@/core/browser/page-scrolling"
import { isOnCard } from "@/entry/cards/use-card-menu"

const CLOSING_DELAY = 35
/** A menu that closes fades away, and then gives the focus back. */
const MENU_CLOSING_TIME = 250

const MENU_TRIGGER = "[data-media-entry-card-menu-trigger]"

/** Under the pointer, focused by the keyboard, or with its menu open. */
const IN_USE = [":hover", ":has(:focus-visible)", `:has(${MENU_TRIGGER}[data-state='open'])`].join()

/** Opens a card's popup for the pointer and for the keyboard. A finger goes straight to the card's page. */
export function useCardPopup(onHover: () => void) {
    const [isOpen, setOpen] = useState(false)
    /** Calls off what is still to come. */
    const cancel = useRef<() => void>(undefined)
    useEffect(() => () => cancel.current?.(), [])

    function open() {
        cancel.current?.()
        // The first popup opens when its code has come; a transition needs no placeholder meanwhile.
        startTransition(() => setOpen(true))
    }

    /** Cards that only pass under the pointer while the page scrolls stay as they are. */
    function hover() {
        cancel.current?.()
        cancel.current = whenPageRests(() => {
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
