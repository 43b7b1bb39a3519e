import { type ClassValue, clsx } from "clsx"
import { extendTailwindMerge } from "tailwind-merge"

/**
 * Removes overridden Tailwind classes. Names that tokens.css adds to Tailwind's scales, except colors, must be listed
 * below. Otherwise, `shadow-float` wouldn't override `shadow-lg`, for example.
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
