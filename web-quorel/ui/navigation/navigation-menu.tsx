import { cva, type VariantProps } from "class-variance-authority"
import { ChevronDown, Menu } from "lucide-react"
import { NavigationMenu as NavigationMenuPrimitive } from "radix-ui"
import { type ComponentProps, type ReactNode, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { AppLink } from "@/ui/navigation/app-link"
import { VerticalMenu, type VerticalMenuItem } from "@/ui/navigation/vertical-menu"
import { Drawer, type DrawerProps } from "@/ui/overlays/drawer"

export const NAVIGATION_MENU_STYLES = defineStyles({
    root: cva("UI-NavigationMenu__root relative z-10 inline-flex max-w-full"),
    item: cva(
        "UI-NavigationMenu__item group/navigation-item inline-flex cursor-pointer select-none items-center whitespace-nowrap rounded-lg px-3 font-semibold text-[1.15rem] text-muted transition-colors hover:text-foreground focus-ring data-[current=true]:text-white",
        { variants: { size: { sm: "h-8", md: "h-full", lg: "h-12" } }, defaultVariants: { size: "md" } },
    ),
    icon: cva(
        "UI-VerticalNav__icon mr-3 shrink-0 text-muted transition-colors group-hover/navigation-item:text-foreground data-[current=true]:text-brand",
        { variants: { size: { sm: "size-4", md: "size-5", lg: "size-6" } }, defaultVariants: { size: "md" } },
    ),
    itemChevron: cva(
        "UI-VerticalNav__itemChevron ml-2 size-4 shrink-0 transition-transform duration-200 group-hover/navigation-item:rotate-180 motion-reduce:transition-none",
    ),
    desktopList: cva("UI-VerticalNav__desktopList h-full items-center gap-2", {
        variants: {
            switchToDrawerBelow: { sm: "hidden sm:flex", md: "hidden md:flex", lg: "hidden lg:flex", never: "flex" },
        },
        defaultVariants: { switchToDrawerBelow: "md" },
    }),
    mobileTrigger: cva(
        "UI-VerticalNav__mobileTrigger inline-flex size-10 shrink-0 cursor-pointer items-center justify-center self-center rounded-lg text-2xl text-muted transition-colors hover:bg-subtle hover:text-foreground focus-ring",
        {
            variants: {
                switchToDrawerBelow: { sm: "sm:hidden", md: "md:hidden", lg: "lg:hidden", never: "hidden" },
            },
            defaultVariants: { switchToDrawerBelow: "md" },
        },
    ),
    menuContainer: cva([
        "UI-NavigationMenu__menuContainer top-0 left-0 w-full duration-300",
        "data-[motion^=from-]:fade-in data-[motion^=to-]:fade-out motion-safe:data-[motion^=from-]:animate-in motion-safe:data-[motion^=to-]:animate-out",
        "motion-safe:data-[motion=from-end]:slide-in-from-right-52 motion-safe:data-[motion=from-start]:slide-in-from-left-52",
        "motion-safe:data-[motion=to-end]:slide-out-to-right-52 motion-safe:data-[motion=to-start]:slide-out-to-left-52",
    ]),
    viewport: cva([
        "UI-NavigationMenu__viewport relative mt-1.5 h-(--radix-navigation-menu-viewport-height) w-full min-w-96 origin-top overflow-hidden rounded-xl border bg-paper shadow-float duration-300",
        "data-[state=closed]:fade-out data-[state=open]:fade-in-25 motion-safe:data-[state=closed]:animate-out motion-safe:data-[state=open]:animate-in motion-safe:data-[state=open]:zoom-in-90",
    ]),
})

export type NavigationMenuProps = Omit<ComponentProps<typeof NavigationMenuPrimitive.Root>, "asChild" | "children"> &
    VariantProps<typeof NAVIGATION_MENU_STYLES.item> &
    VariantProps<typeof NAVIGATION_MENU_STYLES.desktopList> & {
        /** Each item needs a unique name. */
        items: VerticalMenuItem[]
        mobileDrawerHeader?: ReactNode
        mobileDrawerContent?: ReactNode
        mobileDrawerProps?: Partial<DrawerProps>
        iconClass?: string
        itemClass?: string
        itemChevronClass?: string
        desktopListClass?: string
        mobileTriggerClass?: string
        menuContainerClass?: string
        viewportClass?: string
    }

/** A row of links and buttons. In narrow windows, a button opens them in a drawer instead. */
export function NavigationMenu({
    items,
    size,
    switchToDrawerBelow,
    mobileDrawerHeader,
    mobileDrawerContent,
    mobileDrawerProps,
    iconClass,
    itemClass,
    itemChevronClass,
    desktopListClass,
    mobileTriggerClass,
    menuContainerClass,
    viewportClass,
    className,
    ...rest
}: NavigationMenuProps) {
    const [drawerOpen, setDrawerOpen] = useState(false)

    const entryClass = cn(NAVIGATION_MENU_STYLES.item({ size }), itemClass)
    const entryLabel = ({ iconType: Icon, isCurrent = false, name }: VerticalMenuItem) => (
        <>
            {Icon && (
                <Icon
                    aria-hidden="true"
                    data-current={isCurrent}
                    className={cn(NAVIGATION_MENU_STYLES.icon({ size }), iconClass)}
                />
            )}
            {name}
        </>
    )

    return (
        <NavigationMenuPrimitive.Root {...rest} className={cn(NAVIGATION_MENU_STYLES.root(), className)}>
            <button
                type="button"
                aria-haspopup="dialog"
                aria-expanded={drawerOpen}
                onClick={() => setDrawerOpen(!drawerOpen)}
                className={cn(NAVIGATION_MENU_STYLES.mobileTrigger({ switchToDrawerBelow }), mobileTriggerClass)}
            >
                <span className="sr-only">Open main menu</span>
                <Menu aria-hidden="true" />
            </button>
            <Drawer side="left" {...mobileDrawerProps} open={drawerOpen} onOpenChange={setDrawerOpen}>
                {mobileDrawerHeader}
                <VerticalMenu
                    // Without a header, the drawer's close button needs space above the first item.
                    className={mobileDrawerHeader ? "mt-2" : "mt-8"}
                    items={items}
                    onLinkItemClick={() => setDrawerOpen(false)}
                />
                {mobileDrawerContent}
            </Drawer>

            <NavigationMenuPrimitive.List
                className={cn(NAVIGATION_MENU_STYLES.desktopList({ switchToDrawerBelow }), desktopListClass)}
            >
                {items.map((item) => (
                    <NavigationMenuPrimitive.Item key={item.name} className="flex h-full items-center">
                        {item.subContent ? (
                            <>
                                <NavigationMenuPrimitive.Trigger
                                    className={entryClass}
                                    data-current={item.isCurrent ?? false}
                                >
                                    {entryLabel(item)}
                                    <ChevronDown
                                        aria-hidden="true"
                                        className={cn(NAVIGATION_MENU_STYLES.itemChevron(), itemChevronClass)}
                                    />
                                </NavigationMenuPrimitive.Trigger>
                                <NavigationMenuPrimitive.Content
                                    className={cn(NAVIGATION_MENU_STYLES.menuContainer(), menuContainerClass)}
                                >
                                    <div className="w-full">{item.subContent}</div>
                                </NavigationMenuPrimitive.Content>
                            </>
                        ) : (
                            <NavigationMenuPrimitive.Link
                                asChild
                                className={entryClass}
                                data-current={item.isCurrent ?? false}
                                onClick={item.href ? undefined : item.onClick}
                            >
                                <RowEntry item={item}>
                                    {entryLabel(item)}
                                    {item.addon}
                                </RowEntry>
                            </NavigationMenuPrimitive.Link>
                        )}
                    </NavigationMenuPrimitive.Item>
                ))}
            </NavigationMenuPrimitive.List>

            <div className="absolute top-full left-0 flex w-full justify-center-safe [perspective:2000px]">
                <NavigationMenuPrimitive.Viewport className={cn(NAVIGATION_MENU_STYLES.viewport(), viewportClass)} />
            </div>
        </NavigationMenuPrimitive.Root>
    )
}

function RowEntry({
    item,
    ...rest
}: Omit<ComponentProps<"a"> & ComponentProps<"button">, "ref"> & { item: VerticalMenuItem }) {
    if (item.href) return <AppLink {...rest} href={item.href} />
    return <button {...rest} type="button" />
}
