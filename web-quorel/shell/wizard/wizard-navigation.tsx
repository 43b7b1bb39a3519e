import { ArrowLeft, ArrowRight } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { useFormState } from "@/ui/form/form"
import { SETUP_WIZARD_STEPS } from "./wizard-steps"

interface WizardNavigationProps {
    current: number
    onMove: (step: number) => void
}

export function WizardNavigation({ current, onMove }: WizardNavigationProps) {
    const isLast = current === SETUP_WIZARD_STEPS.length - 1
    // Show a spinner while submitting, because checking the library folder can take a while if its disk is asleep.
    const { isSubmitting } = useFormState()
    return (
        <footer className="relative border-t bg-background/60">
            <div className="mx-auto flex max-w-3xl justify-between gap-2 px-gutter py-4">
                <Button
                    intent="gray-subtle"
                    size="lg"
                    leftIcon={<ArrowLeft />}
                    disabled={current === 0 || isSubmitting}
                    onClick={() => onMove(current - 1)}
                >
                    Previous
                </Button>
                {isLast ? (
                    // The keys make React replace the button. Otherwise "Next" would keep the focus while it turns into
                    // this button, and pressing Enter again would start the launch.
                    <Button key="launch" type="submit" size="lg" loading={isSubmitting}>
                        Launch Tovarin
                    </Button>
                ) : (
                    <Button
                        key="next"
                        size="lg"
                        rightIcon={<ArrowRight />}
                        loading={isSubmitting}
                        // A double click must not skip a step.
                        data-action={current}
                        onClick={() => onMove(current + 1)}
                    >
                        Next
                    </Button>
                )}
                {/* Without a submit button, Enter doesn't submit a form with several fields. */}
                {!isLast && <button type="submit" hidden />}
            </div>
        </footer>
    )
}
