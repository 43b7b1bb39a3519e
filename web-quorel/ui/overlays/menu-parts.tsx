/*
 * Holds the parts and classes that dropdown and context menus have in common. Each part receives
 * the Radix components and styles of its menu type as props, and reads the classes set by the
 * menu's root from a context. It joins them in a fixed order, from the general styles to the
 * classes of the single part. A submenu combines several of these styles, because its trigger is
 * also an item of the parent menu.
 */
import { ChevronRight } from "lucide-react"
import type { DropdownMenu as MenuPrimitive } from "radix-ui"
import { type ComponentProps, createContext, type ReactNode, useContext } from "react"
import { cn } from "@/ui/foundation/class-names"
import { keepSubmitInside, usePortalContainer } from "@/ui/overlays/portal-container"

// Menus have the same z-index as the issue recorder, which is above dialogs and would otherwise cover a menu.
const PANEL =
    "surface-float wrap-anywhere z-menu max-h-(--radix-popper-available-height) max-w-[min(24rem,var(--radix-popper-available-width))] overflow-y-auto overflow-x-hidden rounded-xl text-foreground outline-none fade-in-0"

/**
 * Classes that dropdown and context menus share. Each also has animations and class names of its own, such as
 * "UI-ContextMenu__item".
 */
export const MENU_LOOK = {
    root: [PANEL, "min-w-60 p-1"],
    subContent: [PANEL, "min-w-48 p-2"],
    item: "flex min-h-9 cursor-pointer select-none items-center rounded-lg px-3 py-1.5 text-gray-50 text-sm outline-none focus:bg-subtle-highlight focus:text-foreground data-disabled:pointer-events-none data-disabled:opacity-50 [&>svg]:mr-3 [&>svg]:shrink-0 [&>svg]:text-base",
    label: "px-3 pt-2 pb-1.5 font-semibold text-muted text-xs",
    separator: "-mx-1 my-1 h-px bg-border",
    shortcut: "ml-auto shrink-0 pl-4 text-xs tracking-widest opacity-60",
    subTrigger: "focus:bg-subtle-highlight data-[state=open]:bg-subtle-highlight",
}

/** Classes that a menu's root passes to its parts. */
export interface MenuClasses {
    itemClass?: string
    labelClass?: string
    separatorClass?: string
    groupClass?: string
    shortcutClass?: string
    subTriggerClass?: string
    subContentClass?: string
    /**
     * Only context menus pass the following classes to their parts, because their trigger and panel are separate
     * components.
     */
    triggerClass?: string
    contentClass?: string
    className?: string
}

/**
 * The empty default means that a part without a surrounding provider just gets no extra classes.
 */
export const MenuClassesContext = createContext<MenuClasses>({})

/** The Radix components and styles of either dropdown or context menus. The components below work with both. */
interface Family {
    /**
     * Typed after the dropdown components, so another family has to offer components with
     * compatible props.
     */
    primitives: Pick<
        typeof MenuPrimitive,
        "Group" | "Item" | "Label" | "Separator" | "Sub" | "SubTrigger" | "SubContent" | "Portal"
    >
    /**
     * Has no entry for the root, because each menu type renders its own. The functions take no
     * arguments, so these styles can't have variants chosen by a part.
     */
    styles: Record<"item" | "group" | "label" | "separator" | "shortcut" | "subTrigger" | "subContent", () => string>
}

interface InsetProps {
    /** Whether to indent the content by 2rem. */
    inset?: boolean
}

/**
 * Items and labels have a padding of 0.75rem from "px-3". This raises the left one to 2.75rem,
 * which gives the 2rem that `inset` promises.
 */
const INSET = "pl-11"

export type MenuGroupProps = ComponentProps<typeof MenuPrimitive.Group>
export type MenuItemProps = ComponentProps<typeof MenuPrimitive.Item> & InsetProps
export type MenuLabelProps = ComponentProps<typeof MenuPrimitive.Label> & InsetProps
export type MenuSeparatorProps = ComponentProps<typeof MenuPrimitive.Separator>
export type MenuShortcutProps = ComponentProps<"span">
/**
 * Apart from the props below, everything goes to the panel of the submenu, including `children`.
 * Use `triggerProps` for the item that opens it, for example to disable it.
 */
export type MenuSubProps = ComponentProps<typeof MenuPrimitive.SubContent> & {
    triggerContent?: ReactNode
    triggerProps?: ComponentProps<typeof MenuPrimitive.SubTrigger>
    triggerInset?: boolean
    /**
     * Applies to this submenu's trigger, in addition to the class of the same name from the menu's
     * root.
     */
    subTriggerClass?: string
}

/**
 * The class order is the same in the other parts: the style of the menu type, then the class from
 * the root, then the part's own.
 */
export function MenuGroup({ primitives, styles, className, ...rest }: MenuGroupProps & Family) {
    const { groupClass } = useContext(MenuClassesContext)
    return <primitives.Group {...rest} className={cn(styles.group(), groupClass, className)} />
}

/**
 * `inset` is taken out of the props because it's no DOM attribute. Its padding comes before the
 * root's and the item's classes, so these are still last.
 */
export function MenuItem({ primitives, styles, inset, className, ...rest }: MenuItemProps & Family) {
    const { itemClass } = useContext(MenuClassesContext)
    return <primitives.Item {...rest} className={cn(styles.item(), inset && INSET, itemClass, className)} />
}

export function MenuLabel({ primitives, styles, inset, className, ...rest }: MenuLabelProps & Family) {
    const { labelClass } = useContext(MenuClassesContext)
    return <primitives.Label {...rest} className={cn(styles.label(), inset && INSET, labelClass, className)} />
}

export function MenuSeparator({ primitives, styles, className, ...rest }: MenuSeparatorProps & Family) {
    const { separatorClass } = useContext(MenuClassesContext)
    return <primitives.Separator {...rest} className={cn(styles.separator(), separatorClass, className)} />
}

/**
 * Radix has no shortcut component, so this is a plain `span`. `primitives` is taken out, though
 * unused, as it would otherwise be spread onto the DOM element.
 */
export function MenuShortcut({ primitives: _, styles, className, ...rest }: MenuShortcutProps & Family) {
    const { shortcutClass } = useContext(MenuClassesContext)
    return <span {...rest} className={cn(styles.shortcut(), shortcutClass, className)} />
}

/**
 * `className` goes to both the trigger and the panel. To style just one of them, use
 * `subTriggerClass` or `triggerProps.className` for the trigger, or `subContentClass` on the
 * menu's root for the panels.
 */
export function MenuSub({
    primitives,
    styles,
    triggerContent,
    triggerProps,
    triggerInset,
    subTriggerClass,
    className,
    ...rest
}: MenuSubProps & Family) {
    const classes = useContext(MenuClassesContext)
    // `triggerProps` is spread before `className`, so its own class has to be added to the list
    // again, or it would be lost. The arrow reuses the shortcut style for "ml-auto", which pushes
    // it to the right edge. "mr-0!" needs its exclamation mark to beat the margin that items give
    // their icons, and "pl-0" cancels the shortcut's padding. For the panel, the remaining props
    // may replace the offsets and the submit handler.
    return (
        <primitives.Sub>
            <primitives.SubTrigger
                {...triggerProps}
                className={cn(
                    styles.item(),
                    styles.subTrigger(),
                    triggerInset && INSET,
                    classes.subTriggerClass,
                    subTriggerClass,
                    className,
                    triggerProps?.className,
                )}
            >
                {triggerContent}
                <ChevronRight className={cn(styles.shortcut(), "mr-0! size-4 pl-0", classes.shortcutClass)} />
            </primitives.SubTrigger>
            <primitives.Portal container={usePortalContainer()}>
                <primitives.SubContent
                    sideOffset={8}
                    collisionPadding={8}
                    onSubmit={keepSubmitInside}
                    {...rest}
                    className={cn(styles.subContent(), classes.subContentClass, className)}
                />
            </primitives.Portal>
        </primitives.Sub>
    )
}
