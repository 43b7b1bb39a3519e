import { cn } from "@/ui/foundation/class-names"
import { TovImage } from "@/ui/media/tov-image"
import { SETUP_WIZARD_STEPS } from "./wizard-steps"

interface WizardStepIndicatorProps {
    current: number
    onStepClick: (step: number) => void
}

/** Shows all steps and marks the current one. The user can open any step at any time. */
export function WizardStepIndicator({ current, onStepClick }: WizardStepIndicatorProps) {
    return (
        <header className="space-y-8">
            <div className="flex flex-col items-center gap-3">
                <TovImage src="/tovarin-logo.png" alt="Tovarin Logo" width={56} height={56} priority />
                <p className="text-muted text-sm">These settings can be changed later</p>
            </div>
            <nav aria-label="Setup">
                <ol className="flex justify-between gap-1">
                    {SETUP_WIZARD_STEPS.map(({ id, title, icon: Icon }, index) => (
                        <li key={id} className="relative min-w-0 flex-1">
                            {index > 0 && <Connection isReached={index <= current} />}
                            <button
                                type="button"
                                aria-current={index === current ? "step" : undefined}
                                onClick={() => onStepClick(index)}
                                className={cn(
                                    "group flex w-full cursor-pointer flex-col items-center gap-2.5 rounded-lg py-2 text-muted transition-colors focus-ring hover:text-foreground",
                                    index <= current && "text-foreground",
                                )}
                            >
                                <span
                                    className={cn(
                                        "flex size-10 items-center justify-center rounded-lg border bg-paper text-xl transition duration-300 ease-settle group-hover:bg-subtle",
                                        index <= current && "border-brand-400/50 bg-brand-500/16 text-brand-200",
                                        index === current && "scale-112",
                                    )}
                                >
                                    <Icon />
                                </span>
                                <span className="text-balance text-center font-medium text-2xs sm:text-xs">
                                    {title}
                                </span>
                            </button>
                        </li>
                    ))}
                </ol>
            </nav>
        </header>
    )
}

/** The line that connects a step to the previous one. */
function Connection({ isReached }: { isReached: boolean }) {
    return (
        <span
            className={cn(
                "absolute top-7 right-[calc(50%+1.75rem)] left-[calc(-50%+1.75rem)] h-px bg-border transition-colors duration-300",
                isReached && "bg-brand-400/50",
            )}
        />
    )
}
