import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

export type WordRevealTextProps = ComponentProps<"div"> & { words: string }

const SECONDS_BETWEEN_WORDS = 0.2

export function WordRevealText({ words, className, ...rest }: WordRevealTextProps) {
    return (
        <div {...rest} className={cn("font-bold", className)}>
            {words.split(" ").map((word, index) => (
                <span
                    // New words are new elements, which reveal themselves anew.
                    // biome-ignore lint/suspicious/noArrayIndexKey: the same words never change places
                    key={`${words} ${index}`}
                    className="fill-mode-backwards duration-2000 ease-out motion-safe:animate-in motion-safe:fade-in"
                    style={{ animationDelay: `${index * SECONDS_BETWEEN_WORDS}s` }}
                >
                    {word}{" "}
                </span>
            ))}
        </div>
    )
}
