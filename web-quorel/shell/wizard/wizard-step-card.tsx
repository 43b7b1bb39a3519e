import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { Card } from "@/ui/layout/card"
import { GlowingEffect } from "@/ui/media/glowing-effect"

/** A card for a step's fields. Its border glows near the pointer. */
export function WizardStepCard({ className, children, ...rest }: ComponentProps<"div">) {
    return (
        <Card {...rest} className={cn("relative", className)}>
            <GlowingEffect
                disabled={false}
                glow
                spread={40}
                proximity={100}
                inactiveZone={0.01}
                className="opacity-30"
            />
            <div className="relative space-y-5 p-5 sm:p-6">{children}</div>
        </Card>
    )
}
