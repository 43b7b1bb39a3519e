import { type CSSProperties, memo, useEffect, useRef } from "react"
import { cn } from "@/ui/foundation/class-names"
import "@/ui/media/glowing-effect.css"

const GRADIENTS = {
    default: glow({
        spots: [500, 400, 600, 300].map(brand),
        ring: [500, 400, 600, 300, 500].map(brand),
    }),
    classic: glow({
        spots: ["#dd7bbb", "#d79f1e", "#5a922c", "#4c7894"],
        ring: ["rgb(167 123 221)", "#d79f1e", "#5a922c", "#4c7894", "rgb(167 123 221)"],
    }),
    white: ring(["black", "black"]),
}

export interface GlowingEffectProps {
    blur?: number
    /**
     * The arc is hidden while the pointer is near the card's center. This is the radius of that area, as a fraction of
     * half the card's shorter side.
     */
    inactiveZone?: number
    /** Distance from the card, in pixels, within which the pointer still affects the arc. */
    proximity?: number
    /** Half the width of the arc, in degrees. */
    spread?: number
    variant?: keyof typeof GRADIENTS
    /** Whether to show a static border instead of the arc while `disabled` is true. */
    glow?: boolean
    className?: string
    movementDuration?: number
    borderWidth?: number
    disabled?: boolean
}

/** A glowing arc on the border of the positioned parent. The arc turns toward the pointer while the pointer is near. */
export const GlowingEffect = memo(function GlowingEffect({
    blur = 0,
    inactiveZone = 0.7,
    proximity = 0,
    spread = 20,
    variant = "default",
    glow = false,
    className,
    movementDuration = 2,
    borderWidth = 1,
    disabled = true,
}: GlowingEffectProps) {
    const layerRef = useRef<HTMLDivElement>(null)

    useEffect(() => {
        const layer = layerRef.current
        if (disabled || !layer) return
        return followPointer(layer, { inactiveZone, proximity })
    }, [disabled, inactiveZone, proximity])

    return (
        <>
            <div
                className={cn(
                    "pointer-events-none absolute -inset-px hidden rounded-[inherit] border opacity-0 transition-opacity",
                    variant === "white" && "border-white",
                    glow && "opacity-100",
                    disabled && "block",
                )}
            />
            <div
                ref={layerRef}
                className={cn(
                    "pointer-events-none absolute inset-0 hidden rounded-[inherit] motion-safe:transition-[--start] lg:block",
                    blur > 0 && "blur-(--blur)",
                    className,
                    disabled && "hidden lg:hidden",
                )}
                style={
                    {
                        "--blur": `${blur}px`,
                        "--spread": spread,
                        "--start": "0",
                        "--active": "0",
                        "--glowingeffect-border-width": `${borderWidth}px`,
                        "--repeating-conic-gradient-times": "5",
                        "--gradient": GRADIENTS[variant],
                        transitionDuration: `${movementDuration}s`,
                        transitionTimingFunction: "cubic-bezier(0.16, 1, 0.3, 1)",
                    } as CSSProperties
                }
            >
                <div className="glow rounded-[inherit]" />
            </div>
        </>
    )
})

interface Point {
    x: number
    y: number
}

function followPointer(layer: HTMLElement, range: { inactiveZone: number; proximity: number }): () => void {
    const listening = new AbortController()
    const options = { passive: true, signal: listening.signal }
    let pointer: Point = { x: 0, y: 0 }
    let frame = 0

    function scheduleTurn(): void {
        cancelAnimationFrame(frame)
        frame = requestAnimationFrame(() => turnArc(layer, pointer, range))
    }

    document.body.addEventListener(
        "pointermove",
        (event) => {
            pointer = { x: event.clientX, y: event.clientY }
            scheduleTurn()
        },
        options,
    )
    window.addEventListener("scroll", scheduleTurn, options)

    return () => {
        cancelAnimationFrame(frame)
        listening.abort()
    }
}

function turnArc(layer: HTMLElement, pointer: Point, range: { inactiveZone: number; proximity: number }): void {
    const { left, top, width, height } = layer.getBoundingClientRect()
    const fromCentre = { x: pointer.x - left - width / 2, y: pointer.y - top - height / 2 }

    const isInCentre = Math.hypot(fromCentre.x, fromCentre.y) < 0.5 * Math.min(width, height) * range.inactiveZone
    const isNear =
        Math.abs(fromCentre.x) < width / 2 + range.proximity && Math.abs(fromCentre.y) < height / 2 + range.proximity
    const isActive = isNear && !isInCentre
    layer.style.setProperty("--active", isActive ? "1" : "0")
    if (!isActive) return

    // Read the current angle from the computed style, because the arc may still be turning.
    const angle = Number.parseFloat(getComputedStyle(layer).getPropertyValue("--start")) || 0
    const target = (Math.atan2(fromCentre.y, fromCentre.x) * 180) / Math.PI + 90
    const turn = ((target - angle + 180) % 360) - 180
    layer.style.setProperty("--start", String(angle + turn))
}

function brand(shade: number): string {
    return `rgb(var(--color-brand-${shade}))`
}

/** Returns a CSS background with soft, round spots over a ring. */
function glow({ spots, ring: ringColors }: { spots: string[]; ring: string[] }): string {
    const places = ["50% 50%", "40% 40%", "60% 60%", "40% 60%"]
    const layers = spots.map(
        (color, index) => `radial-gradient(circle at ${places[index]}, ${color} 8%, transparent 18%)`,
    )
    return [...layers, ring(ringColors)].join(", ")
}

/** Returns a conic gradient that repeats the evenly spaced colors several times. */
function ring(colors: string[]): string {
    const stops = colors.map(
        (color, index) =>
            `${color} calc(${(100 * index) / (colors.length - 1)}% / var(--repeating-conic-gradient-times))`,
    )
    return `repeating-conic-gradient(from 236.84deg at 50% 50%, ${stops.join(", ")})`
}
