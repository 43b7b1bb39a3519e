/*
 * Renders the card of a single tour step: picture, title, text, progress and buttons. It keeps no
 * state of its own; the step, its index and the position come in as props, and clicks go out
 * through the handlers. The card sits in a layer that covers the window but lets clicks through,
 * so the page behind it stays usable as far as this layer is concerned. The layer centres a modal
 * card, while other cards are placed by their style.
 */
import { type CSSProperties, type Ref, useId } from "react"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { ENTER, FADE_AWAY } from "@/ui/overlays/panel-motion"
import type { TourStep } from "./tour-state"

export interface TourCardProps {
    /**
     * Refers to the card itself, not to the layer around it, so measuring it gives the card's own
     * size.
     */
    ref: Ref<HTMLElement>
    "data-state": "open" | "closed"
    step: TourStep
    /**
     * Counts from 0; the progress label adds 1.
     */
    index: number
    totalSteps: number
    /** Whether the card is centered in the window instead of next to a target. */
    isModal: boolean
    /**
     * The layer fills the window, so top and left relative to the window can be used as they are.
     */
    style: CSSProperties
    /**
     * The buttons are rendered whether or not their handlers are given.
     */
    onNext?: () => void
    onPrev?: () => void
    onSkip?: () => void
}

export function TourCard({
    ref,
    step,
    index,
    totalSteps,
    isModal,
    style,
    onNext,
    onPrev,
    onSkip,
    ...rest
}: TourCardProps) {
    // Names the dialog by the block that holds both title and text, so a step without a title
    // still has an accessible name.
    const textId = useId()
    // The last step has no Skip button, and its main button says "Done" unless the step brings its
    // own label.
    const isLast = index === totalSteps - 1
    // The maximum height leaves 2rem of the window free, and longer content scrolls inside the
    // card. A tabIndex of -1 lets code focus the card without adding it to the tab order. Back is
    // missing on the first step and where the step disables it, and hideControls removes the
    // progress along with the buttons.
    return (
        <div className={cn("pointer-events-none fixed inset-0 z-tour-card", isModal && "grid place-items-center")}>
            <section
                {...rest}
                ref={ref}
                role="dialog"
                tabIndex={-1}
                aria-labelledby={textId}
                style={style}
                className={cn(
                    "surface-float pointer-events-auto max-h-[calc(100dvh-2rem)] overflow-y-auto rounded-2xl shadow-2xl outline-none",
                    "fade-in-0 zoom-in-95 slide-in-from-bottom-2 zoom-out-95 slide-out-to-bottom-2 fill-mode-forwards duration-250 ease-[cubic-bezier(0.23,1,0.32,1)]",
                    ENTER,
                    FADE_AWAY,
                    !isModal && "absolute",
                )}
            >
                {step.image}
                <div className="space-y-5 p-5">
                    <div id={textId} className="space-y-1.5">
                        {step.title && (
                            <h2 className="font-semibold text-lg leading-6 tracking-[-0.01em]">{step.title}</h2>
                        )}
                        <div className="text-muted-highlight text-sm leading-relaxed">{step.content}</div>
                    </div>
                    {!step.hideControls && (
                        <div className="flex items-center justify-between gap-4">
                            <TourProgress index={index} totalSteps={totalSteps} />
                            <div className="ml-auto flex shrink-0 gap-1.5">
                                {!isLast && (
                                    <Button size="sm" intent="gray-basic" onClick={onSkip}>
                                        Skip
                                    </Button>
                                )}
                                {index > 0 && !step.disableBack && (
                                    <Button size="sm" intent="gray-subtle" onClick={onPrev}>
                                        {step.prevLabel || "Back"}
                                    </Button>
                                )}
                                <Button size="sm" onClick={onNext}>
                                    {step.nextLabel || (isLast ? "Done" : "Next")}
                                </Button>
                            </div>
                        </div>
                    )}
                </div>
            </section>
        </div>
    )
}

function TourProgress({ index, totalSteps }: { index: number; totalSteps: number }) {
    // A single step has no progress to show; the buttons stay at the right through their own
    // margin.
    if (totalSteps < 2) return null
    // The dots are one image to assistive technology, described by the label. For index 2 of 5 it
    // reads "Step 3 of 5": two dots are half bright, the third is wide and the last two are dim.
    return (
        <div role="img" aria-label={`Step ${index + 1} of ${totalSteps}`} className="flex flex-wrap gap-1">
            {Array.from({ length: totalSteps }, (_, step) => (
                <span
                    // biome-ignore lint/suspicious/noArrayIndexKey: a step is identified by its position
                    key={step}
                    className={cn(
                        "h-1.5 rounded-full",
                        step === index ? "w-4 bg-brand" : "w-1.5",
                        step < index && "bg-brand/50",
                        step > index && "bg-white/15",
                    )}
                />
            ))}
        </div>
    )
}
