import { AnimatedGradientBackground } from "@/ui/feedback/animated-gradient-background"

const COLORS = ["transparent", "#1d1a4d", "#3b3191", "#6152df"]
const STOPS = [40, 62, 82, 100]

/** The loading screen's gradient without its animation. */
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
