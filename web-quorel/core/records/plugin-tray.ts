export interface PluginTrayBadge {
    /** 0 for no badge. */
    badgeNumber: number
    badgeIntent: string
}

export interface PluginTrayIconData extends PluginTrayBadge {
    extensionId: string
    extensionName: string
    iconUrl: string
    /** Whether the icon opens a panel. */
    withContent: boolean
    /** Whether the panel is a bottom sheet instead of a popover. */
    isDrawer: boolean
    tooltipText: string
    /** `width` and `minHeight` are CSS lengths and can use `calc()`. */
    width: string
    minHeight: string
}
