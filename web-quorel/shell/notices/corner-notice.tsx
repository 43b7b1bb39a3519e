import type { ComponentProps } from "react"
import { zeroRightClassName } from "react-remove-scroll-bar"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"

const ARRIVAL: PageWrapperProps = { initial: { opacity: 0, y: 10 }, transition: { duration: 0.35 } }

/** A place for a card over the bottom right corner of the window. There is room for one: the next would cover it. */
export function CornerNotice({ className, children, ...rest }: ComponentProps<"div">) {
    return (
        <div
            {...rest}
            className={cn(
                // A dialog takes the scroll bar away; the card stays where it is.
                zeroRightClassName,
                "fixed right-0 bottom-[calc(var(--lower-edge)+var(--playlist-button-height))] z-panel m-gutter w-[calc(100%-2rem)] max-w-92",
                className,
            )}
        >
            <PageWrapper {...ARRIVAL}>{children}</PageWrapper>
        </div>
    )
}
