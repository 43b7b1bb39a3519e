import { type ReactElement, startTransition, useEffect, useState } from "react"
import { CarouselContent, CarouselItem, useCarousel } from "@/ui/media/carousel"

/** Number of slides whose content is mounted or unmounted together. */
const STEP = 8

export interface SlidesNearViewProps {
    /** Classes that set a slide's width. */
    slideClass: string
    className?: string
    /** Each child becomes a slide. All must have the same size. */
    children: ReactElement[]
}

/**
 * The content of a carousel of any length. It renders all slides, but only those near the visible part contain their
 * child.
 */
export function SlidesNearView({ slideClass, className, children }: SlidesNearViewProps) {
    const { first, end } = useSlidesNearView()
    return (
        <CarouselContent className={className}>
            {children.map((child, index) => (
                <CarouselItem key={child.key} className={slideClass}>
                    {index >= first && index < end && child}
                </CarouselItem>
            ))}
        </CarouselContent>
    )
}

function useSlidesNearView() {
    const { api } = useCarousel()
    const [near, setNear] = useState({ first: 0, end: STEP })

    useEffect(() => {
        if (!api) return
        const follow = () => {
            const inView = api.slidesInView()
            const first = (Math.floor((inView[0] ?? 0) / STEP) - 1) * STEP
            const end = (Math.floor((inView.at(-1) ?? 0) / STEP) + 2) * STEP
            startTransition(() =>
                setNear((before) => (before.first === first && before.end === end ? before : { first, end })),
            )
        }
        api.on("slidesInView", follow)
        return () => {
            api.off("slidesInView", follow)
        }
    }, [api])

    return near
}
