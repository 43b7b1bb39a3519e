import { type ClassValue, clsx } from "clsx"
import { extendTailwindMerge } from "tailwind-merge"

/**
 * Merges Tailwind classes, including the names that tokens.css adds to Tailwind's scales. If such a name is missing
 * here, its classes neither override other classes nor are overridden.
 */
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

/**
 * Joins class names. If two Tailwind utilities set the same property under the same variant, only the later one is
 * kept.
 */
export function cn(...classes: ClassValue[]): string {
    return mergeUtilities(clsx(classes))
}
