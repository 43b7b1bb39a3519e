import { type ReactNode, useEffect, useRef } from "react"
import { PageWrapper } from "@/ui/layout/page-wrapper"

const DISTANCE = 40

interface WizardStepSlideProps {
    /** 1 for forward, -1 for back, and 0 before the first move. */
    direction: number
    children: ReactNode
}

/** Slides a step in from the right when the user moves forward, and from the left when the user moves back. */
export function WizardStepSlide({ direction, children }: WizardStepSlideProps) {
    const content = useRef<HTMLElement>(null)

    // biome-ignore lint/correctness/useExhaustiveDependencies: runs only on mount
    useEffect(() => {
        if (direction !== 0 && content.current) focusContent(content.current)
    }, [])

    return (
        <PageWrapper
            initial={{ x: DISTANCE * direction }}
            exit={{ x: -DISTANCE * direction }}
            transition={{ duration: 0.3 }}
        >
            <PageWrapper initial={{ opacity: 0 }} exit={{ opacity: 0 }} transition={{ duration: 0.2 }}>
                <section ref={content} tabIndex={-1} className="scroll-mt-[100dvh] space-y-5 outline-none">
                    {children}
                </section>
            </PageWrapper>
        </PageWrapper>
    )
}

/**
 * Moves the focus to the step or its first invalid field, because the button that opened the step may have disappeared.
 */
function focusContent(content: HTMLElement): void {
    const invalidField = content.querySelector<HTMLElement>("[aria-invalid=true]")
    if (invalidField) {
        invalidField.focus()
        return
    }
    content.focus({ preventScroll: true })
    content.scrollIntoView()
}
