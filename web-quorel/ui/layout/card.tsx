import { cva } from "class-variance-authority"
import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const CARD_STYLES = defineStyles({
    root: cva("UI-Card__root rounded-xl border bg-paper shadow-sm"),
    header: cva("UI-Card__header flex flex-col gap-1.5 p-4"),
    title: cva("UI-Card__title font-semibold text-lg leading-tight tracking-tight"),
    description: cva("UI-Card__description text-muted text-sm"),
    content: cva("UI-Card__content p-4 pt-0"),
    footer: cva("UI-Card__footer flex items-center p-4 pt-0"),
})

export function Card({ className, ...rest }: ComponentProps<"div">) {
    return <div {...rest} className={cn(CARD_STYLES.root(), className)} />
}

export function CardHeader({ className, ...rest }: ComponentProps<"div">) {
    return <div {...rest} className={cn(CARD_STYLES.header(), className)} />
}

export function CardTitle({ className, children, ...rest }: ComponentProps<"h3">) {
    return (
        <h3 {...rest} className={cn(CARD_STYLES.title(), className)}>
            {children}
        </h3>
    )
}

export function CardDescription({ className, ...rest }: ComponentProps<"p">) {
    return <p {...rest} className={cn(CARD_STYLES.description(), className)} />
}

export function CardContent({ className, ...rest }: ComponentProps<"div">) {
    return <div {...rest} className={cn(CARD_STYLES.content(), className)} />
}

export function CardFooter({ className, ...rest }: ComponentProps<"div">) {
    return <div {...rest} className={cn(CARD_STYLES.footer(), className)} />
}
