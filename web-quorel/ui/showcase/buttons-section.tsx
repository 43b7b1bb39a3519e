/*
 * Draws two blocks of buttons: one row per colour with its styles, and one row per size with two
 * text buttons and two icon buttons. The rows come from the constant lists, so a new entry adds
 * buttons without a change to the markup. The caller's state is spread onto every button, so
 * loading, disabled and rounded apply to the whole section at once. That makes 6 × 5 + 5 × 4 = 50
 * buttons, a number that the page's test checks.
 */
import { Heart, Plus, Trash2 } from "lucide-react"
import { Button, type ButtonProps, IconButton } from "@/ui/feedback/button"
import { Separator } from "@/ui/layout/separator"
import { FILLER } from "@/ui/showcase/filler-copy"
import { ShowcaseCaption } from "@/ui/showcase/showcase-section"

const COLORS = ["primary", "success", "warning", "alert", "gray", "white"] as const
/**
 * Suffixes for the colours above. The empty one gives the plain colour: "primary" + "" is
 * "primary", while "primary" + "-outline" is "primary-outline". The position of a style also picks
 * its text from FILLER.labels, which has five entries, so a sixth style would get a button without
 * text.
 */
const STYLES = ["", "-outline", "-subtle", "-basic", "-link"] as const
const SIZES = ["xs", "sm", "md", "lg", "xl"] as const

const ROW = "grid items-center gap-x-3 gap-y-2"

/** State that applies to all buttons of the section. */
export type ButtonsSectionProps = Pick<ButtonProps, "loading" | "disabled" | "rounded">

export function ButtonsSection(state: ButtonsSectionProps) {
    // The state is spread last, so it would win over a prop of the same name set on a button.
    return (
        <>
            <div className="space-y-4 sm:space-y-2.5">
                {COLORS.map((color) => (
                    <div key={color} className={`${ROW} sm:grid-cols-[4rem_1fr]`}>
                        <ShowcaseCaption>Lorem</ShowcaseCaption>
                        <div className="flex flex-wrap gap-2 *:min-w-24">
                            {STYLES.map((style, index) => (
                                <Button key={style} intent={`${color}${style}`} {...state}>
                                    {FILLER.labels[index]}
                                </Button>
                            ))}
                        </div>
                    </div>
                ))}
            </div>
            <Separator />
            <div className="space-y-2.5">
                {SIZES.map((size) => (
                    <div key={size} className={`${ROW} grid-cols-[1.25rem_1fr] sm:grid-cols-[4rem_1fr]`}>
                        <span className="font-mono text-muted text-xs">{size.toUpperCase()}</span>
                        <div className="flex flex-wrap items-center gap-2">
                            <Button size={size} intent="primary" {...state}>
                                Lorem
                            </Button>
                            <Button size={size} intent="gray-outline" leftIcon={<Plus />} {...state}>
                                Lorem
                            </Button>
                            <IconButton size={size} intent="primary" icon={<Heart />} aria-label="Lorem" {...state} />
                            <IconButton
                                size={size}
                                intent="alert-subtle"
                                icon={<Trash2 />}
                                aria-label="Lorem"
                                {...state}
                            />
                        </div>
                    </div>
                ))}
            </div>
        </>
    )
}
