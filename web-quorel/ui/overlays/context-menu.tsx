/*
 * Builds a context menu from Radix's primitives and the shared menu parts. The root puts the
 * caller's class names into a context, from which the trigger and the content read theirs. The
 * smaller parts are thin wrappers that hand their props to a shared part, together with this
 * menu's primitives and styles. The content is rendered in a portal, but still gets the context,
 * because React context follows the component tree and not the DOM.
 */
import { cva } from "class-variance-authority"
import { ContextMenu as MenuPrimitive } from "radix-ui"
import { type ComponentProps, useContext } from "react"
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
import { ENTER, GROW_FROM_TRIGGER } from "@/ui/overlays/panel-motion"
import { keepSubmitInside, usePortalContainer } from "@/ui/overlays/portal-container"
import { swallowTap } from "@/ui/overlays/swallow-tap"

/**
 * Each part has a class name of its own before the shared look. The group has nothing else, so it
 * looks like its content.
 */
export const CONTEXT_MENU_STYLES = defineStyles({
    root: cva(["UI-ContextMenu__root", MENU_LOOK.root, ENTER, GROW_FROM_TRIGGER]),
    item: cva(["UI-ContextMenu__item", MENU_LOOK.item]),
    group: cva("UI-ContextMenu__group"),
    label: cva(["UI-ContextMenu__label", MENU_LOOK.label]),
    separator: cva(["UI-ContextMenu__separator", MENU_LOOK.separator]),
    shortcut: cva(["UI-ContextMenu__shortcut", MENU_LOOK.shortcut]),
    subTrigger: cva(["UI-ContextMenu__subTrigger", MENU_LOOK.subTrigger]),
    subContent: cva(["UI-ContextMenu__subContent", MENU_LOOK.subContent, ENTER, GROW_FROM_TRIGGER]),
})

/**
 * Tells the shared parts which primitives to render and which styles to use. A part must get both
 * from the same family, because Radix's context menu parts only work inside a context menu root.
 */
const FAMILY = { primitives: MenuPrimitive, styles: CONTEXT_MENU_STYLES }

export type ContextMenuProps = ComponentProps<typeof MenuPrimitive.Root> & MenuClasses

/** Must contain one `ContextMenuTrigger` and one `ContextMenuContent`. */
export function ContextMenu({ dir, modal, onOpenChange, children, ...classes }: ContextMenuProps) {
    // `classes` is whatever remains after the root's own props are taken out. A new prop for the
    // root must therefore be named in the parameters too, otherwise it would end up in the context
    // and not reach Radix.
    return (
        <MenuClassesContext value={classes}>
            <MenuPrimitive.Root dir={dir} modal={modal} onOpenChange={onOpenChange}>
                {children}
            </MenuPrimitive.Root>
        </MenuClassesContext>
    )
}

export function ContextMenuTrigger({ className, ...rest }: ComponentProps<typeof MenuPrimitive.Trigger>) {
    const { triggerClass } = useContext(MenuClassesContext)
    return <MenuPrimitive.Trigger {...rest} className={cn(triggerClass, className)} />
}

export function ContextMenuContent({ className, ...rest }: ComponentProps<typeof MenuPrimitive.Content>) {
    const classes = useContext(MenuClassesContext)
    // The props before `rest` are defaults: a caller's `onSubmit` or `onPointerDownOutside`
    // replaces the one here instead of running in addition. `className` is set after `rest`, so
    // it's combined with the menu's classes. React events bubble from a portal to the React
    // ancestors, so a submit inside the menu meets this handler before any form around the menu.
    return (
        <MenuPrimitive.Portal container={usePortalContainer()}>
            <MenuPrimitive.Content
                collisionPadding={8}
                onSubmit={keepSubmitInside}
                onPointerDownOutside={swallowTap}
                {...rest}
                className={cn(CONTEXT_MENU_STYLES.root(), classes.className, classes.contentClass, className)}
            />
        </MenuPrimitive.Portal>
    )
}

/**
 * As in the wrappers below, `FAMILY` comes after the props, so a caller can't swap the primitives
 * or styles.
 */
export function ContextMenuGroup(props: MenuGroupProps) {
    return <MenuGroup {...props} {...FAMILY} />
}

export function ContextMenuItem(props: MenuItemProps) {
    return <MenuItem {...props} {...FAMILY} />
}

export function ContextMenuLabel(props: MenuLabelProps) {
    return <MenuLabel {...props} {...FAMILY} />
}

export function ContextMenuSeparator(props: MenuSeparatorProps) {
    return <MenuSeparator {...props} {...FAMILY} />
}

export function ContextMenuShortcut(props: MenuShortcutProps) {
    return <MenuShortcut {...props} {...FAMILY} />
}

export function ContextMenuSub(props: MenuSubProps) {
    return <MenuSub {...props} {...FAMILY} />
}
