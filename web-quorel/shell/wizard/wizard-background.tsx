/*
 * Covers the window with a dimmed, blurred gradient that stays in place while content scrolls, and
 * that screen readers skip.
 */
import { AnimatedGradientBackground } from "@/ui/feedback/animated-gradient-background"

/**
 * Belongs to `STOPS` by position, so both lists need the same length: `#3b3191` goes with 82.
 */
const COLORS = ["transparent", "#1d1a4d", "#3b3191", "#6152df"]
const STOPS = [40, 62, 82, 100]

/** A gradient like the loading screen's, but motionless and in other colors. */
export function WizardBackground() {
    return (
        <div aria-hidden="true" className="fixed inset-0">
            <AnimatedGradientBackground
                containerClassName="opacity-50!"
                Breathing={false}
                gradientColors={COLORS}
                gradientStops={STOPS}
            />
            <div className="absolute inset-0 bg-background/40 backdrop-blur-2xl" />
        </div>
    )
}
