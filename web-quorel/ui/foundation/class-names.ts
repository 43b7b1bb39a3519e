import { type ClassValue, clsx } from "clsx"
import { extendTailwindMerge } from "tailwind-merge"

/** Knows the names that tokens.css adds to Tailwind's scales: a name missing here never replaces, nor is replaced. */
const mergeUtilities = extendTailwindMerge<"focus-ring">({
    extend: {
        theme: {
            animate: ["notice", "ink", "indeterminate", "fold-open", "fold-close", "in", "out"],
            breakpoint: ["3xl"],
            ease: ["quick", "settle", "glide"],
            shadow: ["picture", "float"],
            spacing: ["gutter", "stack", "section"],
        },
        classGroups: {
            "bg-image": ["lift", "sink"],
            "focus-ring": ["focus-ring", "inset-focus-ring"],
            z: [{ z: [isLevelName] }],
        },
    },
})

function isLevelName(value: string): boolean {
    return /^[a-z-]+$/.test(value)
}

/** Joins classes; of two utilities that set the same property under the same condition, the later one stays. */
export function cn(...classes: ClassValue[]): string {
    return mergeUtilities(clsx(classes))
}
