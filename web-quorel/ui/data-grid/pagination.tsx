import { cva } from "class-variance-authority"
import { ChevronLeft, ChevronRight, ChevronsLeft, ChevronsRight } from "lucide-react"
import { type ComponentProps, createContext, use, useMemo } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

const CONTROL =
    "inline-flex size-8 cursor-pointer select-none items-center justify-center rounded-md border text-muted text-xs tabular-nums transition-colors focus-ring hover:border-border-strong hover:bg-subtle hover:text-foreground data-[disabled=true]:pointer-events-none data-[disabled=true]:cursor-not-allowed data-[disabled=true]:opacity-50"

export const PAGINATION_STYLES = defineStyles({
    root: cva("UI-Pagination__root flex items-center gap-1 font-medium text-xs"),
    item: cva([
        "UI-Pagination__item",
        CONTROL,
        "data-[selected=true]:pointer-events-none data-[selected=true]:border-transparent data-[selected=true]:bg-brand-500 data-[selected=true]:text-white",
    ]),
    ellipsis: cva("UI-Pagination__ellipsis flex items-center px-1 text-[1.05rem] text-muted"),
    trigger: cva(["UI-Pagination__trigger", CONTROL, "[&_svg]:size-4"]),
})

interface PaginationClasses {
    itemClass?: string
    ellipsisClass?: string
}

const PaginationContext = createContext<PaginationClasses>({})

/** Value of a `data-selected` or `data-disabled` attribute. */
type Mark = boolean | "true" | "false"

const isMarked = (mark: Mark | undefined) => mark === true || mark === "true"

export type PaginationProps = ComponentProps<"ul"> & PaginationClasses

export function Pagination({ itemClass, ellipsisClass, className, children, ...rest }: PaginationProps) {
    const classes = useMemo(() => ({ itemClass, ellipsisClass }), [itemClass, ellipsisClass])
    return (
        <PaginationContext value={classes}>
            <nav aria-label="Pages">
                <ul {...rest} className={cn(PAGINATION_STYLES.root(), className)}>
                    {children}
                </ul>
            </nav>
        </PaginationContext>
    )
}

export type PaginationItemProps = Omit<ComponentProps<"button">, "value"> & {
    value: string | number
    "data-selected"?: Mark
    "data-disabled"?: Mark
}

export function PaginationItem({ value, className, disabled, ...rest }: PaginationItemProps) {
    const { itemClass } = use(PaginationContext)
    const isDisabled = disabled || isMarked(rest["data-disabled"])
    return (
        <li>
            <button
                type="button"
                aria-current={isMarked(rest["data-selected"]) ? "page" : undefined}
                {...rest}
                disabled={isDisabled}
                data-disabled={isDisabled}
                className={cn(PAGINATION_STYLES.item(), itemClass, className)}
            >
                {value}
            </button>
        </li>
    )
}

export function PaginationEllipsis({ className, ...rest }: ComponentProps<"span">) {
    const { ellipsisClass } = use(PaginationContext)
    return (
        <li className={cn(PAGINATION_STYLES.ellipsis(), ellipsisClass, className)}>
            <span {...rest}>…</span>
        </li>
    )
}

const TRIGGERS = {
    previous: { step: { Icon: ChevronLeft, name: "Previous page" }, jump: { Icon: ChevronsLeft, name: "First page" } },
    next: { step: { Icon: ChevronRight, name: "Next page" }, jump: { Icon: ChevronsRight, name: "Last page" } },
}

export type PaginationTriggerProps = ComponentProps<"button"> & {
    direction: "previous" | "next"
    /** True for the buttons to the first and last page, false for the buttons to the previous and next page. */
    isChevrons?: boolean
    isDisabled?: boolean
    "data-disabled"?: Mark
}

export function PaginationTrigger({
    direction,
    isChevrons = false,
    disabled,
    isDisabled,
    "data-disabled": disabledMark,
    className,
    ...rest
}: PaginationTriggerProps) {
    const { itemClass } = use(PaginationContext)
    const { Icon, name } = TRIGGERS[direction][isChevrons ? "jump" : "step"]
    const isInactive = disabled || isDisabled || isMarked(disabledMark)
    return (
        <li>
            <button
                type="button"
                aria-label={name}
                {...rest}
                disabled={isInactive}
                data-disabled={isInactive}
                className={cn(PAGINATION_STYLES.trigger(), itemClass, className)}
            >
                <Icon aria-hidden="true" />
            </button>
        </li>
    )
}
