/*
 * Draws small pictures of settings as SVG rectangles inside a common frame. Callers pass shapes in
 * pixels, since the view box equals the rendered size, and the tone picks the fill class.
 */
import { cn } from "@/ui/foundation/class-names"

export type Tone = "faint" | "plain" | "bright" | "blurred" | "accent"

/**
 * Position and width form the React key, so two shapes in one picture must differ in at least one
 * of them. Corners are rounded by up to 1.5 px, and a bar 1 px high gets 0.5.
 */
export type Shape = [tone: Tone, x: number, y: number, width: number, height: number]

const FRAME = "shrink-0 overflow-hidden rounded-md border border-border-strong bg-background"

const TONES: Record<Tone, string> = {
    faint: "fill-white/12",
    plain: "fill-white/30",
    bright: "fill-white/75",
    blurred: "fill-white/40 blur-[1.5px]",
    accent: "fill-brand-400",
}

const SIZES = { option: [44, 32], switch: [36, 24] } as const

interface ThumbnailProps {
    shapes: Shape[]
    of: keyof typeof SIZES
}

/** A schematic preview of a setting's effect. */
export function Thumbnail({ shapes, of }: ThumbnailProps) {
    const [width, height] = SIZES[of]
    return (
        <svg aria-hidden="true" width={width} height={height} viewBox={`0 0 ${width} ${height}`} className={FRAME}>
            {shapes.map(([tone, x, y, shapeWidth, shapeHeight]) => (
                <rect
                    key={`${x} ${y} ${shapeWidth}`}
                    x={x}
                    y={y}
                    width={shapeWidth}
                    height={shapeHeight}
                    rx={Math.min(shapeWidth, shapeHeight, 3) / 2}
                    className={TONES[tone]}
                />
            ))}
        </svg>
    )
}

/**
 * Has the size of a switch thumbnail, 36 by 24 px. The gradient ends on its first color, so the
 * wheel closes without a seam.
 */
export function ColorWheelThumbnail() {
    return (
        <span aria-hidden="true" className={cn(FRAME, "grid h-6 w-9 place-items-center")}>
            <span className="size-3.5 rounded-full bg-[conic-gradient(var(--amber),var(--green),var(--cyan),var(--violet),var(--rose),var(--amber))]" />
        </span>
    )
}
