/*
 * Shows an error as a picture, a title, the caller's explanation and at most one button. The
 * button has the same label in both of its forms: with `reset` it leaves the retry to the caller,
 * and otherwise it reloads the whole page. The component keeps no state, so the caller has to
 * remove it or update `isResetting` as the retry proceeds.
 */
import type { ReactNode } from "react"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"

/**
 * `reset` takes precedence over `showRefreshButton`. `isResetting` only affects the button that
 * calls `reset`, since a page reload needs no progress display.
 */
export type LuffyErrorProps = {
    /**
     * Defaults to "Oops!" if left undefined.
     */
    title?: string
    /** Whether the error replaces the whole page, which makes the title an `h1`. */
    isPage?: boolean
    /**
     * Shown between the title and the button. Long words may break anywhere, so that an error
     * message with a long unbroken string doesn't overflow.
     */
    children?: ReactNode
    /**
     * Called by the "Retry" button. If not set, the button reloads the page, and is only shown with
     * `showRefreshButton`.
     */
    reset?: () => void
    /** Whether the "Retry" button is disabled and shows a spinner. */
    isResetting?: boolean
    /**
     * Has no effect if `reset` is set. With neither of the two, there is no button.
     */
    showRefreshButton?: boolean
    className?: string
    /**
     * Resizes the picture too, because the image fills this container. The default is `size-32`.
     */
    imageContainerClass?: string
}

/**
 * `reset` is called through an arrow function so that it gets no click event. A caller can thus
 * pass a function with optional parameters without the event ending up in the first one.
 */
export function LuffyError({
    title = "Oops!",
    isPage = false,
    children,
    reset,
    isResetting,
    showRefreshButton = false,
    className,
    imageContainerClass,
}: LuffyErrorProps) {
    // Capitalized because JSX would take a lowercase name for a literal HTML tag instead of this
    // variable.
    const Title = isPage ? "h1" : "h2"
    return (
        <div data-luffy-error="true" className={cn("mt-10 flex w-full flex-col items-center gap-4", className)}>
            <div
                data-luffy-error-image-container="true"
                className={cn("relative mx-auto size-32 overflow-hidden rounded-md", imageContainerClass)}
            >
                <TovImage
                    data-luffy-error-image="true"
                    src="/luffy-01.png"
                    alt=""
                    fill
                    priority
                    className="object-contain object-top"
                />
            </div>
            <div data-luffy-error-content="true" className="flex flex-col items-center gap-4 text-center">
                {title && <Title data-luffy-error-title="true">{title}</Title>}
                <div data-luffy-error-content-children="true" className="wrap-anywhere">
                    {children}
                </div>
                <div data-luffy-error-content-buttons="true">
                    {reset ? (
                        <Button
                            data-luffy-error-content-button-reset="true"
                            intent="warning-subtle"
                            loading={isResetting}
                            onClick={() => reset()}
                        >
                            Retry
                        </Button>
                    ) : (
                        showRefreshButton && (
                            <Button
                                data-luffy-error-content-button-refresh="true"
                                intent="warning-subtle"
                                onClick={() => window.location.reload()}
                            >
                                Retry
                            </Button>
                        )
                    )}
                </div>
            </div>
        </div>
    )
}
