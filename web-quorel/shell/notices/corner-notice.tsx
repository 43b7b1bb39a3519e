import type { ComponentProps } from "react"
import { zeroRightClassName } from "react-remove-scroll-bar"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"

const ARRIVAL: PageWrapperProps = { initial: { opacity: 0, y: 10 }, transition: { duration: 0.35 } }

/**
 * Container for a card in the bottom right corner of the window. It has room for only one card: a second one would
 * cover the first.
 */
export function CornerNotice({ className, children, ...rest }: ComponentProps<"div">) {
    return (
        <div
            {...rest}
            className={cn(
                // Keeps the card in place when a dialog hides the scrollbar.
                zeroRightClassName,
                "fixed right-0 bottom-[calc(var(--lower-edge)+var(--playlist-button-height))] z-panel m-gutter w-[calc(100%-2rem)] max-w-92",
                className,
            )}
        >
            <PageWrapper {...ARRIVAL}>{children}</PageWrapper>
        </div>
    )
}
