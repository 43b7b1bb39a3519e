import { cva, type VariantProps } from "class-variance-authority"
import { Avatar as AvatarPrimitive } from "radix-ui"
import type { ComponentProps, ReactNode, Ref } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const AVATAR_STYLES = defineStyles({
    root: cva("UI-Avatar__root relative flex shrink-0 overflow-hidden rounded-full", {
        variants: { size: { xs: "size-6", sm: "size-8", md: "size-10", lg: "size-14", xl: "size-20" } },
        defaultVariants: { size: "md" },
    }),
    image: cva("UI-Avatar__image aspect-square size-full object-cover"),
    fallback: cva(
        "UI-Avatar__fallback flex size-full items-center justify-center bg-(--muted) font-semibold text-white dark:text-gray-700",
    ),
    fallbackIcon: cva("UI-Avatar__fallback-icon size-full fill-current"),
})

export type AvatarProps = Omit<ComponentProps<typeof AvatarPrimitive.Image>, "ref"> &
    VariantProps<typeof AVATAR_STYLES.root> & {
        ref?: Ref<HTMLSpanElement>
        /** Shown while there is no image. Defaults to a silhouette. */
        fallback?: ReactNode
        imageRef?: Ref<HTMLImageElement>
        fallbackRef?: Ref<HTMLSpanElement>
        imageClass?: string
        fallbackClass?: string
        fallbackIconClass?: string
    }

export function Avatar({
    ref,
    size,
    fallback,
    imageRef,
    fallbackRef,
    imageClass,
    fallbackClass,
    fallbackIconClass,
    className,
    asChild: _asChild,
    children: _children,
    ...rest
}: AvatarProps) {
    return (
        <AvatarPrimitive.Root ref={ref} className={cn(AVATAR_STYLES.root({ size }), className)}>
            <AvatarPrimitive.Image {...rest} ref={imageRef} className={cn(AVATAR_STYLES.image(), imageClass)} />
            <AvatarPrimitive.Fallback ref={fallbackRef} className={cn(AVATAR_STYLES.fallback(), fallbackClass)}>
                {fallback ?? <Silhouette className={cn(AVATAR_STYLES.fallbackIcon(), fallbackIconClass)} />}
            </AvatarPrimitive.Fallback>
        </AvatarPrimitive.Root>
    )
}

function Silhouette({ className }: { className: string }) {
    return (
        <svg viewBox="0 0 128 128" role="img" aria-label="avatar" className={className}>
            <circle cx={64} cy={50} r={23} />
            <path d="M64 82c-26 0-44 15-48 46h96c-4-31-22-46-48-46Z" />
        </svg>
    )
}
