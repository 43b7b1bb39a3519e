/*
 * Builds dropdown menus by binding the shared menu parts to Radix's dropdown components and to
 * styles of their own. `DropdownMenu` renders the root, the trigger and the panel, and puts the
 * classes for the inner parts into a context. The parts read that context when they render inside
 * the panel, so a caller can style all items of a menu in one place.
 */
import { cva } from "class-variance-authority"
import { DropdownMenu as MenuPrimitive } from "radix-ui"
import type { ComponentProps, ReactElement } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import {
    MENU_LOOK,
    type MenuClasses,
    MenuClassesContext,
    MenuGroup,
    type MenuGroupProps,
    MenuItem,
    type MenuItemProps,
    MenuLabel,
    type MenuLabelProps,
    MenuSeparator,
    type MenuSeparatorProps,
    MenuShortcut,
    type MenuShortcutProps,
    MenuSub,
    type MenuSubProps,
} from "@/ui/overlays/menu-parts"
import { ENTER, FADE_AWAY, GROW_FROM_TRIGGER } from "@/ui/overlays/panel-motion"
import { keepSubmitInside, usePortalContainer } from "@/ui/overlays/portal-container"
import { swallowTap } from "@/ui/overlays/swallow-tap"

/**
 * Only the root and the submenu panel get the animations, as they are the parts that open and
 * close.
 */
export const DROPDOWN_MENU_STYLES = defineStyles({
    root: cva(["UI-DropdownMenu__root", MENU_LOOK.root, ENTER, GROW_FROM_TRIGGER, FADE_AWAY]),
    item: cva(["UI-DropdownMenu__item", MENU_LOOK.item]),
    group: cva("UI-DropdownMenu__group"),
    label: cva(["UI-DropdownMenu__label", MENU_LOOK.label]),
    separator: cva(["UI-DropdownMenu__separator", MENU_LOOK.separator]),
    shortcut: cva(["UI-DropdownMenu__shortcut", MENU_LOOK.shortcut]),
    subTrigger: cva(["UI-DropdownMenu__subTrigger", MENU_LOOK.subTrigger]),
    subContent: cva(["UI-DropdownMenu__subContent", MENU_LOOK.subContent, ENTER, GROW_FROM_TRIGGER, FADE_AWAY]),
})

/**
 * The parts spread this after their props, so a caller can't replace the primitives or styles by
 * accident.
 */
const FAMILY = { primitives: MenuPrimitive, styles: DROPDOWN_MENU_STYLES }

export function DropdownMenuGroup(props: MenuGroupProps) {
    return <MenuGroup {...props} {...FAMILY} />
}

export function DropdownMenuItem(props: MenuItemProps) {
    return <MenuItem {...props} {...FAMILY} />
}

export function DropdownMenuLabel(props: MenuLabelProps) {
    return <MenuLabel {...props} {...FAMILY} />
}

export function DropdownMenuSeparator(props: MenuSeparatorProps) {
    return <MenuSeparator {...props} {...FAMILY} />
}

export function DropdownMenuShortcut(props: MenuShortcutProps) {
    return <MenuShortcut {...props} {...FAMILY} />
}

/**
 * The children become the content of the submenu, while `triggerContent` is what the parent menu
 * shows.
 */
export function DropdownMenuSub(props: MenuSubProps) {
    return <MenuSub {...props} {...FAMILY} />
}

/**
 * Props that `DropdownMenu` doesn't take out for itself go to the panel, for example `align` or a
 * data attribute.
 */
export type DropdownMenuProps = Omit<ComponentProps<typeof MenuPrimitive.Content>, "asChild"> &
    Pick<ComponentProps<typeof MenuPrimitive.Root>, "open" | "defaultOpen" | "onOpenChange" | "dir"> &
    MenuClasses & {
        trigger?: ReactElement
        /**
         * If true, the menu isn't modal, so the page behind it stays usable, and `swallowTap`
         * isn't attached.
         */
        allowOutsideInteraction?: boolean
    }

/**
 * Without `open`, Radix keeps the open state itself, starting with `defaultOpen`. The class props
 * are taken out of the rest so that they don't end up as attributes of the panel.
 */
export function DropdownMenu({
    trigger,
    open,
    defaultOpen,
    onOpenChange,
    dir,
    allowOutsideInteraction = false,
    itemClass,
    labelClass,
    separatorClass,
    groupClass,
    shortcutClass,
    subTriggerClass,
    subContentClass,
    className,
    children,
    ...rest
}: DropdownMenuProps) {
    // This object is new on each render, so the parts that read the context also render again
    // whenever the menu does.
    const classes = {
        itemClass,
        labelClass,
        separatorClass,
        groupClass,
        shortcutClass,
        subTriggerClass,
        subContentClass,
    }
    // The context reaches the parts through the portal, since React follows the component tree and
    // not the DOM. The remaining props come after the defaults, so a caller may replace
    // `sideOffset` or `onPointerDownOutside`, which then drops `swallowTap`. `className` is added
    // to the root classes instead of replacing them.
    return (
        <MenuClassesContext value={classes}>
            <MenuPrimitive.Root
                open={open}
                defaultOpen={defaultOpen}
                onOpenChange={onOpenChange}
                dir={dir}
                modal={!allowOutsideInteraction}
            >
                {trigger && <MenuPrimitive.Trigger asChild>{trigger}</MenuPrimitive.Trigger>}
                <MenuPrimitive.Portal container={usePortalContainer()}>
                    <MenuPrimitive.Content
                        sideOffset={4}
                        collisionPadding={8}
                        onSubmit={keepSubmitInside}
                        onPointerDownOutside={allowOutsideInteraction ? undefined : swallowTap}
                        {...rest}
                        className={cn(DROPDOWN_MENU_STYLES.root(), className)}
                    >
                        {children}
                    </MenuPrimitive.Content>
                </MenuPrimitive.Portal>
            </MenuPrimitive.Root>
        </MenuClassesContext>
    )
}
