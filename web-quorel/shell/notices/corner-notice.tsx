import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"

const ARRIVAL: PageWrapperProps = { initial: { opacity: 0, y: 10 }, transition: { duration: 0.35 } }

/** A place for a card over the bottom right corner of the window. */
export function CornerNotice({ className, children, ...rest }: ComponentProps<"div">) {
    return (
        <div
            {...rest}
            className={cn(
                "fixed right-[var(--removed-body-scroll-bar-size,0px)] bottom-0 z-50 w-full max-w-[400px] p-gutter",
                className,
            )}
        >
            <PageWrapper {...ARRIVAL}>{children}</PageWrapper>
        </div>
    )
}
