import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

export type WordRevealTextProps = ComponentProps<"div"> & { words: string }

const SECONDS_BETWEEN_WORDS = 0.2

export function WordRevealText({ words, className, style, ...rest }: WordRevealTextProps) {
    const pieces = words.split(" ")
    return (
        // `animate-ink` fades in only the ellipsis of truncated text, because the words have their own fill color.
        // Otherwise, the ellipsis would be visible before the words.
        <div
            {...rest}
            key={words}
            // Truncates right-to-left text at its end instead of its beginning.
            dir="auto"
            className={cn("font-bold motion-safe:animate-ink", className)}
            style={{ animationDelay: `${pieces.length * SECONDS_BETWEEN_WORDS}s`, ...style }}
        >
            {pieces.map((word, index) => (
                <span
                    // biome-ignore lint/suspicious/noArrayIndexKey: the order of the words never changes
                    key={index}
                    className="fill-mode-backwards [-webkit-text-fill-color:currentcolor] duration-2000 ease-out motion-safe:animate-in motion-safe:fade-in"
                    style={{ animationDelay: `${index * SECONDS_BETWEEN_WORDS}s` }}
                >
                    {word}{" "}
                </span>
            ))}
        </div>
    )
}
